/** "KelvraLogs-20250102T030405678Z" */
export const buildDefaultFileBaseName = (): string =>
  `KelvraLogs-${new Date().toISOString().replaceAll(/[-:.]/g, '')}`
