import {
  getOutputScriptType,
  getScriptType,
  type InputScriptType,
  type OutputScriptType,
} from '@shared/accounts/scriptTypes'
import { KelvraLocalError } from '@shared/errors'

const HARDENED = 0x80000000

/** An address's path as devices read it, with the kinds of an input there and of change that goes there. */
export function describeDevicePath(path: string): {
  address_n: number[]
  inputType: InputScriptType
  changeType: OutputScriptType
} {
  const [root, ...segments] = path.split('/')
  if (root !== 'm' || !segments.every((segment) => /^\d+'?$/.test(segment))) {
    throw new KelvraLocalError(`Invalid path: "${path}"`)
  }
  const address_n = segments.map(
    (segment) => Number.parseInt(segment, 10) + (segment.endsWith("'") ? HARDENED : 0),
  )
  return { address_n, inputType: getScriptType(address_n), changeType: getOutputScriptType(address_n) }
}
