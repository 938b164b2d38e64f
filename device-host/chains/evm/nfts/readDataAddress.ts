import { isRecord } from '../../../readFields'

/** Much longer than what contracts can hold at a bearable price. */
const longest = 100_000

const parseObject = (text: string): Record<string, unknown> | undefined => {
  try {
    const value: unknown = JSON.parse(text)
    return isRecord(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** What follows the comma of a `data:` address. */
const decodeDataText = ({ text, isBase64 }: { text: string; isBase64: boolean }): string => {
  if (isBase64) return Buffer.from(text, 'base64').toString()
  try {
    return decodeURIComponent(text)
  } catch {
    // Many contracts write the text as it is, with a bare "%".
    return text
  }
}

/**
 * The record that a `data:` address holds. Nothing for any other address: whoever sends somebody an NFT would learn
 * from it who looks.
 */
export const readDataAddress = (address: string): Record<string, unknown> | undefined => {
  if (address.length > longest) return undefined
  const [, parameters, text] = /^data:application\/json([^,]*),(.*)$/is.exec(address) ?? []
  if (parameters === undefined || text === undefined) return undefined
  const isBase64 = /;base64$/i.test(parameters)
  // What follows the last "#" only tells the items of a collection apart, unless it belongs to the text.
  const withoutItem = text.replace(/#[^#]*$/, '')
  return (
    parseObject(decodeDataText({ text, isBase64 })) ??
    parseObject(decodeDataText({ text: withoutItem, isBase64 }))
  )
}
