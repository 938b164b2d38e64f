import type { CurveName } from '@secret/phrasesAndKeys'
import type { enumerations } from '@hardware-sdk/protocol/enumerations'
import type { AnyMessage, MessageName, MessageOf } from '@hardware-sdk/protocol/messageTable'

type FailureCode = keyof typeof enumerations.FailureType

/** Ends an exchange: the device answers "Failure" with it. */
export class DeviceFailure extends Error {
  override readonly name = 'DeviceFailure'
  readonly code: FailureCode

  constructor(code: FailureCode, message: string) {
    super(message)
    this.code = code
  }
}

/** What the device shows until its owner presses Confirm or Reject. */
export type Question = {
  kind: 'address' | 'publicKey' | 'transaction' | 'message' | 'setting'
  title: string
  /** In the order of reading: network, recipient, amount, fee. */
  rows: readonly { label: string; value: string }[]
  /** What the device couldn't read of what it signs. */
  warning?: string
}

export type DeviceKey = { privateKey: Uint8Array; publicKey: Uint8Array }

/** What the chains' code may ask of the device that it runs on. */
export type DeviceSide = {
  /** Goes on after Confirm only. Reject ends the exchange. */
  confirm(question: Question): Promise<void>
  /** Asks the app for more, in the midst of an exchange. */
  ask<Expected extends MessageName>(
    question: AnyMessage,
    expected: Expected | readonly Expected[],
  ): Promise<Extract<AnyMessage, { type: Expected }>>
  /** Of the wallet that is open: that of the phrase, or one of its hidden ones. */
  getKey(key: { address_n: readonly number[] | undefined; curve: CurveName }): Promise<DeviceKey>
  /** For the few chains that derive in their own way. */
  getPhrase(): Promise<{ mnemonic: string; passphrase: string; seed: Uint8Array }>
}

/** What the device answers, by the message that asks for it. */
export type DeviceHandlers<Device extends DeviceSide = DeviceSide> = {
  [Name in MessageName]?: (fields: MessageOf<Name>, device: Device) => Promise<AnyMessage>
}
