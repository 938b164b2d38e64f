import type { BluetoothCharacteristic } from './bluetooth'

/** The channel that phones and simulated devices all hear. Each connection has one of its own. */
export const simulatedBluetoothChannel = 'SimulatedBluetooth'

export type SimulatedBluetoothMessage =
  /** A phone searches. */
  | { kind: 'look' }
  | { kind: 'advertise'; id: string; name: string; service: string }
  | { kind: 'connect'; id: string; connection: string }

export type SimulatedConnectionMessage =
  | { kind: 'connected'; mtuSize: number }
  | { kind: 'value'; at: BluetoothCharacteristic; value: Uint8Array }
  /** Of either end. */
  | { kind: 'leave' }
