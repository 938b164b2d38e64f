import { createDeferred } from '../definitions/createDeferred'
import type { UiResponse } from '../definitions/events'
import type { PostMessage } from '../methods/frame/BaseMethod'
import { untilAborted } from '../session/untilAborted'

type AnswerOf<Type extends UiResponse['type']> = Extract<UiResponse, { type: Type }>

type Prompt = {
  type: UiResponse['type']
  show: () => void
  take: (response: UiResponse) => void
}

const isOfType = <Type extends UiResponse['type']>(
  response: UiResponse,
  type: Type,
): response is AnswerOf<Type> => response.type === type

/**
 * What the SDK's user is asked. An answer names no device, and only the question that came last is on the screen:
 * it is the one that gets the answer, or else a PIN or a passphrase could reach another device.
 */
export class Prompts {
  private readonly open: Prompt[] = []
  private readonly post: PostMessage
  private isCovered = false

  constructor(post: PostMessage) {
    this.post = post
  }

  /** Ends with the signal, too. */
  async ask<Type extends UiResponse['type']>({
    type,
    request,
    signal,
  }: {
    type: Type
    request: Parameters<PostMessage>[0]
    signal: AbortSignal
  }): Promise<AnswerOf<Type>> {
    const answered = createDeferred<AnswerOf<Type>>()
    const prompt: Prompt = {
      type,
      show: () => this.post(request),
      take: (response) => {
        if (isOfType(response, type)) answered.resolve(response)
      },
    }
    this.open.push(prompt)
    this.showLast()
    try {
      return await untilAborted(signal, answered.promise)
    } finally {
      this.remove(prompt)
    }
  }

  answer(response: UiResponse): void {
    const last = this.open.at(-1)
    if (last?.type !== response.type) return
    last.take(response)
    this.remove(last)
  }

  /** Another device's call shows something that needs no answer. */
  cover(): void {
    this.isCovered = true
  }

  uncover(): void {
    if (this.isCovered) this.showLast()
  }

  private showLast(): void {
    this.isCovered = false
    this.open.at(-1)?.show()
  }

  /** What it had covered is shown again: its device still waits. */
  private remove(prompt: Prompt): void {
    const position = this.open.indexOf(prompt)
    if (position < 0) return
    const wasShown = position === this.open.length - 1
    this.open.splice(position, 1)
    if (wasShown) this.showLast()
  }
}
