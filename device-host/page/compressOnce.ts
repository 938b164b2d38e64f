import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'

export type Encoding = 'br' | 'gzip'

const packers: Record<Encoding, (bytes: Uint8Array) => Promise<Uint8Array>> = {
  // The highest quality would take seconds for a large script.
  br: (bytes) => promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (bytes) => promisify(gzip)(bytes),
}

const known = new WeakMap<Uint8Array, Partial<Record<Encoding, Promise<Uint8Array>>>>()

/** Compresses bytes that never change; asked again for the same ones, it gives the same result. */
export const compressOnce = ({
  bytes,
  encoding,
}: {
  bytes: Uint8Array
  encoding: Encoding
}): Promise<Uint8Array> => {
  const results = known.get(bytes) ?? {}
  known.set(bytes, results)
  return (results[encoding] ??= packers[encoding](bytes))
}
