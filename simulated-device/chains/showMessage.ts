/*
 * Turns the hex of a message into text, and into the question that asks whether to sign it. Both
 * ways share one strict decoder and differ in what becomes of bytes that aren't UTF-8: one refuses
 * them, the other shows them as hex with a warning.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceFailure, type Question } from '../firmware/DeviceSide'

export function readText(hex: string): string | undefined {
  try {
    // Without "fatal", bad bytes would turn into replacement characters, and callers could no
    // longer tell them from text.
    return new TextDecoder('utf-8', { fatal: true }).decode(bytesHelpers.hexToBytes(hex))
  } catch {
    return undefined
  }
}

/** For signatures that cover nothing else. */
export function requireText(message = ''): string {
  const text = readText(message)
  if (text === undefined) throw new DeviceFailure('Failure_DataError', 'This message is no text')
  return text
}

/** Asks whether to sign a text, which comes as hex. */
export function showMessage(title: string, message = ''): Question {
  const text = readText(message)
  return {
    kind: 'message',
    title,
    rows: [{ label: 'Message', value: text ?? hexHelpers.addHexPrefix(message) }],
    warning: text === undefined ? 'This message is no text.' : undefined,
  }
}
