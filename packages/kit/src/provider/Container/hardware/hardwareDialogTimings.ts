/** What takes less time with a device shows no dialog. */
export const OPEN_ACTION_MIN_DURATION = 300
