/** Used while the system reports none. */
export const defaultColorScheme = 'light'
