/**
 * Sorts Bluetooth failures into a few codes that code can branch on, while `BluetoothError`
 * carries the details beside them.
 */
type Code = 'disconnected' | 'characteristicNotFound' | 'other'

/** Why something over Bluetooth failed. */
export class BluetoothError extends Error {
  override readonly name = 'BluetoothError'
  readonly code: Code
  /** In the system's own words. */
  readonly reason: string | undefined
  readonly attErrorCode: number | undefined
  readonly iosErrorCode: number | undefined

  constructor({
    message,
    code = 'other',
    reason,
    attErrorCode,
    iosErrorCode,
  }: {
    message: string
    code?: Code
    reason?: string
    attErrorCode?: number
    iosErrorCode?: number
  }) {
    super(message)
    // Without a given code this is `other`. The details below stay `undefined` when they are
    // unknown, so a 0 remains a real value.
    this.code = code
    this.reason = reason
    this.attErrorCode = attErrorCode
    this.iosErrorCode = iosErrorCode
  }
}
