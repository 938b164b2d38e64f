/** Names a level within the accordion. */
export const getLevelValue = ({ level }: { level: number }): string => `level-${level}`
