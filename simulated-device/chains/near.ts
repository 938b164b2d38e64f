import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers } from '../firmware/DeviceSide'

const { bytesToHex } = bytesHelpers

export const nearHandlers: DeviceHandlers = {
  NearGetAddress: async ({ address_n, show_display }, device) => {
    const { publicKey } = await device.getKey({ address_n, curve: 'ed25519' })
    const address = bytesToHex(publicKey)
    if (show_display) {
      await device.confirm({ kind: 'address', title: 'NEAR', rows: [{ label: 'Address', value: address }] })
    }
    return { type: 'NearAddress', message: { address } }
  },
}
