const isDevelopment = import.meta.env.MODE === 'development'

/** For values that only a developer may find in the log, such as scanned texts and device payloads. */
export const devOnlyData = (value: unknown): unknown => (isDevelopment ? value : '(development only)')
