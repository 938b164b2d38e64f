import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../definitions/HardwareError'
import type { BaseMethod, CallMessage } from './frame/BaseMethod'
import { chainMethods, deviceMethods, generalMethods } from './index'

const methods = new Map(Object.entries({ ...chainMethods, ...deviceMethods, ...generalMethods }))

/** A method that is known by its name only checks its parameters itself. */
function createMethod<Method extends new (message: never) => BaseMethod>(
  Method: Method,
  message: CallMessage,
): BaseMethod
function createMethod(Method: new (message: CallMessage) => BaseMethod, message: CallMessage): BaseMethod {
  return new Method(message)
}

const refuse = (text: string): never => {
  throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
}

/** Each call has a method object of its own. */
export function findMethod(message: CallMessage): BaseMethod {
  const { method } = message.payload
  if (typeof method !== 'string') return refuse('Method is not set')
  const Method = methods.get(method)
  return Method ? createMethod(Method, message) : refuse(`Method ${method} is not set`)
}
