/*
 * Times the SDK's address call against the same exchange made directly on the transport. Both go
 * to one simulated device over the same simulated air, so the difference is what the SDK adds. The
 * comparison ends up in the page's title as JSON.
 */
import { createSimulatedBluetooth } from '@platform/common/createSimulatedBluetooth'
import { createChannelAir } from '@platform/common/simulatedAir'
import { initCore } from '@hardware-sdk/core/initCore'
import { getHDPath } from '@hardware-sdk/core/methods/helpers/paths'
import { PhoneBleTransport } from '@hardware-sdk/transport-ble/PhoneBleTransport'
import { connectDevice } from '@simulated-device/connection/connectDevice'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { compare } from '../background/compare'

const air = createChannelAir()
/**
 * A first state is made only for its ids. The device then gets a state with these same ids and no
 * PIN, and the calls below address it by them.
 */
const { bluetoothId: id, deviceId } = createDeviceState()
const device = createSimulatedDevice({
  state: createDeviceState({ bluetoothId: id, deviceId, pin: undefined }),
})
await connectDevice({ air, device })
const bluetooth = createSimulatedBluetooth({ air, openDevice: () => undefined })
const transport = new PhoneBleTransport({ bluetooth })
const sdk = await initCore({}, transport)
const path = "m/44'/60'/0'/0/0"

const evmGetAddress = await compare({
  ours: async () => {
    const answer = await sdk.evmGetAddress(id, deviceId, {
      useEmptyPassphrase: true,
      path,
      showOnKelvra: false,
    })
    // A refusal may come quickly, so it has to throw and not count as a fast answer.
    if (!answer.success) throw new Error(answer.payload.error)
  },
  // The least that yields an address: take the device, initialize it and ask once for the same
  // path.
  bare: async () => {
    await transport.acquire(id)
    await transport.call(id, 'Initialize', {})
    const answer = await transport.call(id, 'EthereumGetAddress', { address_n: getHDPath(path) })
    if (answer.type !== 'EthereumAddress') throw new Error(answer.type)
  },
  rounds: 51,
})

document.title = JSON.stringify(evmGetAddress)
