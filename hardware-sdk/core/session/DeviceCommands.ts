import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { isOneOf } from '../../protocol/isOneOf'
import type { AnyMessage, MessageName, MessageOf } from '../../protocol/messageTable'
import { createDeferred } from '../definitions/createDeferred'
import { HardwareError } from '../definitions/HardwareError'
import { createLog } from '../log/coreLog'
import type { TypedCall } from '../methods/frame/MethodDevice'
import type { Transport } from '../transport/Transport'
import { toDeviceError } from './toDeviceError'
import { untilAborted } from './untilAborted'

/** Who answers a device that asks something before its answer. */
export type DevicePrompts = {
  onButton: (request: MessageOf<'ButtonRequest'>) => void
  /** The places on the device's keypad; empty for a PIN that is typed there. */
  getPin: (type: MessageOf<'PinMatrixRequest'>['type']) => Promise<string>
  getPassphrase: (request: MessageOf<'PassphraseRequest'>) => Promise<MessageOf<'PassphraseAck'>>
}

const log = createLog('DeviceCommands')

/** What one call may say to its device. Once the call is over, nothing goes out through it any more. */
export class DeviceCommands {
  private readonly transport: Transport
  private readonly session: string
  private readonly signal: AbortSignal
  private readonly prompts: DevicePrompts

  constructor(options: {
    transport: Transport
    session: string
    /** Ends whatever is under way. */
    signal: AbortSignal
    prompts: DevicePrompts
  }) {
    this.transport = options.transport
    this.session = options.session
    this.signal = options.signal
    this.prompts = options.prompts
  }

  /** The device's final answer, after it was told what it asked in between. */
  readonly typedCall: TypedCall = async (type, resType, message) => {
    const expected = typeof resType === 'string' ? [resType] : resType
    let answer = await this.call(type, message)
    for (;;) {
      if (isOneOf(answer, expected)) return answer
      answer = await this.goOn(answer)
    }
  }

  private async goOn(answer: AnyMessage): Promise<AnyMessage> {
    switch (answer.type) {
      case 'ButtonRequest':
        this.prompts.onButton(answer.message)
        return this.call('ButtonAck')
      case 'PinMatrixRequest': {
        const pin = await this.whileThere(this.prompts.getPin(answer.message.type))
        return pin ? this.call('PinMatrixAck', { pin }) : this.call('DravoPinInputOnDevice')
      }
      case 'PassphraseRequest':
        return this.call('PassphraseAck', await this.whileThere(this.prompts.getPassphrase(answer.message)))
      case 'Failure':
        throw toDeviceError(answer.message)
      default:
        throw new HardwareError(
          HardwareErrorCode.ResponseUnexpectTypeError,
          `Unexpected answer: ${answer.type}`,
        )
    }
  }

  /** A device that went away waits for no answer, and nobody else would notice. */
  private async whileThere<Answer>(answer: Promise<Answer>): Promise<Answer> {
    const lost = createDeferred<never>()
    const stopWatching = this.transport.watch(this.session, lost.reject)
    try {
      return await Promise.race([answer, lost.promise])
    } finally {
      stopWatching()
    }
  }

  private async call<Name extends MessageName>(type: Name, message?: MessageOf<Name>): Promise<AnyMessage> {
    this.signal.throwIfAborted()
    log.debug('sent', type, ...Object.keys(message ?? {}))
    const answer = await untilAborted(this.signal, this.transport.call(this.session, type, message))
    log.debug('received', answer.type, ...Object.keys(answer.message))
    return answer
  }
}
