import type { BluetoothError } from './BluetoothError'

export type BluetoothState = 'unsupported' | 'unauthorized' | 'off' | 'on'
type BluetoothPeripheral = { id: string; name: string | undefined }
export type BluetoothCharacteristic = { service: string; characteristic: string }

export type BluetoothConnection = {
  /** The most bytes that one write takes. */
  readonly mtuSize: number
  /** Resolves when the phone has taken it over. Nobody says whether it arrives. */
  writeWithoutResponse: (to: BluetoothCharacteristic, value: Uint8Array) => Promise<void>
  /** Ends with an error when the peripheral goes away, else with the function that it gives. */
  monitor: (
    from: BluetoothCharacteristic,
    listener: { onValue: (value: Uint8Array) => void; onError: (error: BluetoothError) => void },
  ) => () => void
}

/** Failures are each a `BluetoothError`. */
export type Bluetooth = {
  state: () => Promise<BluetoothState>
  /** Asks the user where that is needed, and answers whether the app may use Bluetooth. */
  requestPermission: () => Promise<boolean>
  /** The phone's page on which Bluetooth is turned on. */
  openSettings: () => Promise<void>
  /** Only where devices are simulated. Without a press of the user nothing opens. */
  openSimulatedDevice?: () => void
  subscribe: (listener: (state: BluetoothState) => void) => () => void
  /** Looks for peripherals with this service until the signal ends it. */
  scan: (args: {
    service: string
    onFound: (peripheral: BluetoothPeripheral) => void
    signal: AbortSignal
  }) => Promise<void>
  /** Gives the connection that there is, or a new one. */
  connect: (id: string) => Promise<BluetoothConnection>
  /** Also ends an attempt to connect. */
  disconnect: (id: string) => Promise<void>
}
