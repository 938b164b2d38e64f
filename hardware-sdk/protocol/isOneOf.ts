import type { AnyMessage, MessageName } from './messageTable'

/** Whether a message has one of these names, and with it their fields. */
export const isOneOf = <Name extends MessageName>(
  message: AnyMessage,
  names: readonly Name[],
): message is Extract<AnyMessage, { type: Name }> => names.some((name) => name === message.type)
