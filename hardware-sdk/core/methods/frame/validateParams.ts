/*
 * Checks a call's parameters against a list of rules and throws CallMethodInvalidParameter at the
 * first one broken. `validateParams` walks the rules in their order, settles whether a field is
 * there, and passes truthy values on to `checkValue` for their type. Nothing is converted or
 * returned: the caller goes on with the values it had.
 */
import BigNumber from 'bignumber.js'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'

export type ParamRule = {
  name: string
  type?: 'array' | 'uint' | 'bigNumber' | 'buffer' | 'hexString' | 'string' | 'number' | 'boolean' | 'object'
  required?: boolean
  allowEmpty?: boolean
  allowNegative?: boolean
}

const refuse = (text: string): never => {
  throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
}

const refuseType = (name: string, type: string) =>
  refuse(`Parameter [${name}] is of type invalid and should be [${type}].`)

/**
 * The 0x is optional and isn't taken off here, so whoever uses the value may get either form.
 */
const isHex = (value: unknown) => typeof value === 'string' && /^(0x)?[0-9a-f]*$/i.test(value)

function checkUint(name: string, value: unknown, allowNegative: boolean): void {
  if (typeof value !== 'string' && typeof value !== 'number') {
    refuse(`Parameter [${name}] has invalid type. "string|number" expected.`)
  }
  const text = allowNegative ? String(value).replace(/^-/, '') : String(value)
  // A number past 2^53 - 1 may have lost digits already and is refused; as a string of digits, the
  // same value passes.
  const isExact = typeof value !== 'number' || Number.isSafeInteger(value)
  // No leading zeros: "0" and "10" pass, "05" doesn't. "-5" passes only with `allowNegative`,
  // which drops the sign first.
  if (!isExact || !/^(\d|[1-9]\d+)$/.test(text)) {
    refuse(`Parameter [${name}] has invalid value "${String(value)}". Integer representation expected.`)
  }
}

function checkValue({ name, type, allowEmpty, allowNegative }: ParamRule, value: unknown): void {
  switch (type) {
    case undefined:
      return
    case 'array':
      // An empty list is truthy, so unlike an empty string it does get here and needs `allowEmpty`
      // to pass.
      if (!Array.isArray(value)) refuseType(name, type)
      else if (value.length === 0 && !allowEmpty) refuse(`Parameter "${name}" is empty.`)
      return
    case 'uint':
      checkUint(name, value, allowNegative ?? false)
      return
    case 'bigNumber':
      // Has to be written just as BigNumber writes a whole number: "1000" passes, while "1e3",
      // "007" and "1.0" come back as "1000", "7" and "1" and are refused.
      if (typeof value !== 'string') refuseType(name, 'string')
      else if (new BigNumber(value).toFixed(0) !== value) refuseType(name, type)
      return
    case 'buffer':
      if (!(value instanceof ArrayBuffer || ArrayBuffer.isView(value))) refuseType(name, type)
      return
    case 'hexString':
      if (!isHex(value)) refuseType(name, type)
      return
    // The names that are left are what `typeof` itself returns, so 'object' lets a list through as
    // well.
    default:
      if (typeof value !== type) refuseType(name, type)
  }
}

/** The first field that breaks its rule is told. What is absent, null, false, 0 or empty is only asked to be there. */
export function validateParams(values: object, rules: readonly ParamRule[]): void {
  for (const rule of rules) {
    if (!Object.hasOwn(values, rule.name)) {
      if (rule.required) refuse(`Missing required parameter: ${rule.name}`)
      continue
    }
    const value: unknown = Reflect.get(values, rule.name)
    if (value) checkValue(rule, value)
  }
}
