/** Nobody reads more. Each value is drawn after the gaps of all its levels, and a long list of many would fill the memory. */
const mostLevels = 30

const isDeeper = (value: unknown, levels: number): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some((part) => isDeeper(part, levels - 1)))

/** JSON text to read. */
export const writeIndented = (value: unknown): string =>
  JSON.stringify(value, null, isDeeper(value, mostLevels) ? 0 : 2)
