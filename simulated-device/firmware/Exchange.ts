import { isOneOf } from '@hardware-sdk/protocol/isOneOf'
import type { AnyMessage, MessageName } from '@hardware-sdk/protocol/messageTable'
import { DeviceFailure } from './DeviceSide'

type Awaited = { names: readonly MessageName[]; take: (message: AnyMessage) => void }

const describeFailure = (error: unknown): AnyMessage => {
  const code = error instanceof DeviceFailure ? error.code : 'Failure_FirmwareError'
  return {
    type: 'Failure',
    message: { code, message: error instanceof Error ? error.message : String(error) },
  }
}

/** From a request to its final answer, with what the device asks the app in between. */
export class Exchange {
  private readonly ending = new AbortController()
  /** One for all that it waits for: some exchanges ask hundreds of questions. */
  private readonly ended = new Promise<never>((_resolve, reject) => {
    const { signal } = this.ending
    signal.addEventListener('abort', () => reject(signal.reason), { once: true })
  })
  private awaited: Awaited | undefined
  private tell: (answer: AnyMessage) => void = () => undefined

  constructor() {
    // Mostly nobody waits when it ends.
    this.ended.catch(() => undefined)
  }

  /** The request's answer, which may be a question. */
  begin(work: () => Promise<AnyMessage>): Promise<AnyMessage> {
    return this.answerBy(() => {
      work()
        .catch(describeFailure)
        .then((answer) => this.tell(answer))
    })
  }

  isWaitingFor = ({ type }: AnyMessage): boolean => this.awaited?.names.includes(type) ?? false

  /** Hands over what the device waits for. */
  goOn(message: AnyMessage): Promise<AnyMessage> {
    const { awaited } = this
    this.awaited = undefined
    return this.answerBy(() => awaited?.take(message))
  }

  async ask<Name extends MessageName>(
    question: AnyMessage,
    expected: Name | readonly Name[],
  ): Promise<Extract<AnyMessage, { type: Name }>> {
    const names: readonly Name[] = typeof expected === 'string' ? [expected] : expected
    const message = await this.untilEnd(
      () =>
        new Promise<AnyMessage>((take) => {
          this.awaited = { names, take }
          this.tell(question)
        }),
    )
    if (isOneOf(message, names)) return message
    throw new DeviceFailure('Failure_UnexpectedMessage', message.type)
  }

  /** Waits for something else than the app, but no longer than the exchange lasts. */
  async untilEnd<Value>(work: (signal: AbortSignal) => Promise<Value>): Promise<Value> {
    const { signal } = this.ending
    signal.throwIfAborted()
    return Promise.race([work(signal), this.ended])
  }

  /** Whoever still waits for an answer gets it now; what comes later is dropped. */
  end(): void {
    const failure = new DeviceFailure('Failure_ActionCancelled', 'Cancelled')
    this.tell(describeFailure(failure))
    this.awaited = undefined
    this.ending.abort(failure)
  }

  private answerBy(start: () => void): Promise<AnyMessage> {
    return new Promise((resolve) => {
      this.tell = resolve
      start()
    })
  }
}
