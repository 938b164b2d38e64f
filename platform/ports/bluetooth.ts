export type BluetoothState = 'unsupported' | 'unauthorized' | 'off' | 'on'
export type BluetoothPeripheral = { id: string; name: string | undefined }

export type Bluetooth = {
  state: () => Promise<BluetoothState>
  /** Looks for devices until the signal ends it. */
  scan: (args: { onFound: (peripheral: BluetoothPeripheral) => void; signal: AbortSignal }) => Promise<void>
}
