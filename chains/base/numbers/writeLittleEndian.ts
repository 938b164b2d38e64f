/** A whole number as so many bytes, the lowest first. */
export const writeLittleEndian = (value: bigint | number | string, size: number): Uint8Array =>
  Uint8Array.from({ length: size }, (_, at) => Number((BigInt(value) >> BigInt(8 * at)) & 0xffn))
