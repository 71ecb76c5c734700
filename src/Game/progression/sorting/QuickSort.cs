namespace Game;

/// <summary>An object to sort, with the values that it is sorted by.</summary>
public class SortItemObject<T>
{
    public T obj;
    public double value1;

    /// <summary>Second value, which decides the order of objects with the same <see cref="value1"/>.</summary>
    public double value2;
}

/// <summary>
/// Sorts objects by two values. Objects that are equal in both can change their order.
/// Don't replace the algorithm: players would see such objects in another order.
/// </summary>
public class QuickSort<T>
{
    public void Sort(List<SortItemObject<T>> items, bool reverseValue1, bool reverseValue2) =>
        Sort(items, 0, items.Count - 1, reverseValue1, reverseValue2);

    public void Sort(List<SortItemObject<T>> items, int low, int high, bool reverseValue1, bool reverseValue2)
    {
        while (low < high)
        {
            int pivot = Partition(items, low, high, reverseValue1, reverseValue2);

            // Only the shorter part is sorted by a recursive call. The longer
            // part could exhaust the stack if a long list is already sorted.
            if (pivot - low < high - pivot)
            {
                Sort(items, low, pivot - 1, reverseValue1, reverseValue2);
                low = pivot + 1;
            }
            else
            {
                Sort(items, pivot + 1, high, reverseValue1, reverseValue2);
                high = pivot - 1;
            }
        }
    }

    /// <summary>
    /// Moves the last object of the range to its final index and returns this
    /// index. Objects that belong before it or are equal end up on its left.
    /// </summary>
    public int Partition(List<SortItemObject<T>> items, int low, int high, bool reverseValue1, bool reverseValue2)
    {
        var pivot = items[high];
        int place = low;
        for (int i = low; i < high; i++)
        {
            if (Compare(items[i], pivot, reverseValue1, reverseValue2) <= 0)
                Swap(items, place++, i);
        }
        Swap(items, place, high);
        return place;
    }

    public int Compare(SortItemObject<T> item1, SortItemObject<T> item2, bool reverseValue1, bool reverseValue2)
    {
        int order = Compare(item1.value1, item2.value1, reverseValue1);
        return order != 0 ? order : Compare(item1.value2, item2.value2, reverseValue2);
    }

    public void Swap(List<SortItemObject<T>> items, int i, int j) => (items[i], items[j]) = (items[j], items[i]);

    static int Compare(double a, double b, bool reverse) => reverse ? b.CompareTo(a) : a.CompareTo(b);
}
