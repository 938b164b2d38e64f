import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'

export enum ETransferMethod {
  FIL = 0,
  /** `InvokeEVM`, numbered by FRC-42: calls an account of the EVM; without parameters, it only pays. */
  EVM = 3_844_450_837,
}

/** A message in the JSON of Filecoin's nodes. Amounts are in attoFIL. */
export type FilEncodedTx = {
  Version: 0
  To: string
  From: string
  Nonce: number
  Value: string
  GasLimit: number
  GasFeeCap: string
  GasPremium: string
  Method: number
  /** Base64. */
  Params: string
}

const refuse = (name: string): never => {
  throw new KelvraLocalError(`The message has no readable ${name}`)
}

export function readEncodedTx(value: unknown): FilEncodedTx {
  const fields = readFields(value)
  const readText = (name: string, pattern: RegExp, fallback?: string): string => {
    const text = fields[name] ?? fallback
    return typeof text === 'string' && pattern.test(text) ? text : refuse(name)
  }
  const readNumber = (name: string): number => {
    const number = fields[name] ?? 0
    return typeof number === 'number' && Number.isSafeInteger(number) && number >= 0 ? number : refuse(name)
  }
  return {
    Version: 0,
    To: readText('To', /^[ft]\d/),
    From: readText('From', /^[ft]\d/),
    Nonce: readNumber('Nonce'),
    Value: readText('Value', /^\d+$/),
    GasLimit: readNumber('GasLimit'),
    GasFeeCap: readText('GasFeeCap', /^\d+$/, '0'),
    GasPremium: readText('GasPremium', /^\d+$/, '0'),
    Method: readNumber('Method'),
    Params: readText('Params', /^[\w+/=]*$/, ''),
  }
}

/** Ids come as a text or as a link to what they name. */
export function readLink(value: unknown): string {
  const text = isPlainObject(value) ? value['/'] : value
  return typeof text === 'string' ? text : ''
}
