import { web3Errors } from '@bridge/web3Errors'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** Who asks for another network must not get an account with real coins instead. */
export function checkEnableParams(options: unknown): void {
  if (!isPlainObject(options)) return
  const { keyType = 'default', networkId = 'mainnet', addressGroup = 0 } = options
  if (keyType !== 'default') throw web3Errors.rpc.methodNotSupported(`Key type ${String(keyType)}`)
  if (networkId !== 'mainnet') throw web3Errors.rpc.methodNotSupported(`Network ${String(networkId)}`)
  if (addressGroup !== 0) throw new KelvraLocalError('Only address group 0 is supported')
}
