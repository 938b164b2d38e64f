import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createUrEncoder } from '@shared/ur/createUrEncoder'
import { urToJson, type Ur } from '@shared/ur/Ur'

/** Messages between the app and an air-gap device, as codes and as plain values. */
export const airGapUrUtils = {
  createAnimatedUREncoder: createUrEncoder,
  urToJson,
  jsonToUr: ({ type, cbor }: ReturnType<typeof urToJson>): Ur => ({
    type,
    cbor: bytesHelpers.hexToBytes(cbor),
  }),
}
