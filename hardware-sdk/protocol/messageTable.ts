import type { enumerations } from './enumerations'
import type { messages } from './messages/index'

type Enumerations = typeof enumerations
type Messages = typeof messages

type Scalars = {
  /** Whole numbers up to 2^53. */
  uint: number
  int: number
  /** A whole number as text: amounts don't fit into a number. */
  amount: string
  bool: boolean
  string: string
  /** Hex without "0x". */
  bytes: string
}

/** A message that travels by itself has a number. The others are parts of messages. */
export type MessageTable = Record<string, { $?: number } & Record<string, string | number>>

type ValueOf<Kind> = Kind extends `${infer Item}[]`
  ? ValueOf<Item>[]
  : Kind extends keyof Scalars
    ? Scalars[Kind]
    : Kind extends keyof Enumerations
      ? keyof Enumerations[Kind]
      : Kind extends keyof Messages
        ? MessageOf<Kind>
        : never

/** The fields of a message. Each may be missing. */
export type MessageOf<Name extends keyof Messages> = {
  -readonly [
    Field in Exclude<keyof Messages[Name], '$'>
  ]?: Messages[Name][Field] extends `${number} ${infer Kind}` ? ValueOf<Kind> : never
}

/** The messages that travel by themselves. */
export type MessageName = {
  [Name in keyof Messages]: Messages[Name] extends { $: number } ? Name : never
}[keyof Messages]

/** Any of them, or those with the given names. */
export type AnyMessage<Wanted extends MessageName = MessageName> = {
  [Name in Wanted]: { type: Name; message: MessageOf<Name> }
}[Wanted]
