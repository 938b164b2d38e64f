import { createUrDecoder, type UrReception } from './createUrDecoder'

const begin = () => ({ decoder: createUrDecoder(), texts: new Set<string>() })
type Message = ReturnType<typeof begin>

const takes = ({ decoder }: Message, text: string): boolean =>
  decoder.getReception() !== decoder.receive(text)

/**
 * For a camera, which may catch another code first, such as the one that the device showed before. Each message is put
 * together by itself, so that it holds up no other.
 */
export function createUrReceiver() {
  let messages: Message[] = []

  const findMessage = (text: string): Message => {
    // A camera sees each code many times.
    const known = messages.find((message) => message.texts.has(text) || takes(message, text))
    if (known) return known
    const message = begin()
    if (!takes(message, text)) return messages.at(-1) ?? message
    messages.push(message)
    return message
  }
  return {
    /** How far the text's message is, and all its texts. Nothing if its parts don't make it up. */
    receive: (text: string): (UrReception & { texts: ReadonlySet<string> }) | undefined => {
      const message = findMessage(text)
      const { decoder, texts } = message
      texts.add(text)
      const reception = decoder.getReception()
      if (!reception.isComplete || reception.ur) return { ...reception, texts }
      messages = messages.filter((other) => other !== message)
      return undefined
    },
  }
}
