import type { DotMapRowData } from '@kit/components/DotMap/mnemonicToDotMapValues'

/** Some dots for pictures: they belong to nobody's phrase. */
export const samplePlate: DotMapRowData[] = [1170, 580, 37, 1302, 88, 705, 1540, 273, 914, 66, 1121, 420].map(
  (number, at) => ({
    index: at + 1,
    values: Array.from({ length: 12 }, (_, column) => ((number >> (11 - column)) & 1) === 1),
  }),
)
