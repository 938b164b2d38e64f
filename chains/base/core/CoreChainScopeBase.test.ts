/*
 * Checks how a chain's key code is found by its impl, loaded on demand and called through the
 * scope's proxies. The registry tests use real chains, while the loading and result tests build a
 * scope around TestApi, whose load function they control.
 */
import { expect, it } from 'vitest'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { NotImplemented } from '@shared/errors'
import { CoreChainApiBase } from './CoreChainApiBase'
import { CoreChainScopeBase } from './CoreChainScopeBase'
import { coreChainApiHub, getCoreChainApiScopeByImpl, registerScopes } from '../../registry'
import type { CoreChainApi } from './types'

const networkInfo = {
  networkChainCode: '',
  chainId: '0',
  networkId: '',
  networkImpl: '',
  isTestnet: false,
  addressPrefix: '',
  curve: 'secp256k1',
} as const
const hdParams = { networkInfo, hdCredential: '', password: '' }

class TestApi extends CoreChainApiBase {
  override async getAddressFromPublic() {
    return { address: 'a', publicKey: 'p' }
  }

  /**
   * The cast gets a Date past the compiler, so that the scope's check of results has something to
   * refuse.
   */
  override async signMessage(): Promise<string> {
    return new Date() as unknown as string
  }
}

it('finds the scope of every chain folder, and names it', () => {
  expect(Object.keys(coreChainApiHub)).toContain('evm')
  const evm = getCoreChainApiScopeByImpl({ impl: 'evm' })
  expect(evm).toBe(coreChainApiHub.evm)
  expect(evm.scopeName).toBe('evm')
  expect(() => getCoreChainApiScopeByImpl({ impl: 'none' })).toThrow('No coreApi found for impl none')
  expect(() => registerScopes({ other: evm })).toThrow(
    'CoreChainApiHub key must be the same as impl: evm, other',
  )
  registerScopes({ evm })
})

it('loads a chain once, when it is first called, and again after a failure', async () => {
  let loads = 0
  const scope = new CoreChainScopeBase<CoreChainApi>({
    impl: 'test',
    // Only the first load fails, so the count tells a retry from a load that is reused.
    load: async () => {
      loads += 1
      if (loads === 1) throw new Error('offline')
      return TestApi
    },
  })
  const call = () => scope.hd.getAddressFromPublic({ networkInfo, publicKey: 'p' })
  expect(loads).toBe(0)
  await expect(call()).rejects.toThrow('offline')
  // Both calls start before the second load settles and share its promise: one failed load and one
  // shared make 2, not 3.
  await expect(Promise.all([call(), call()])).resolves.toEqual(
    Array(2).fill({ address: 'a', publicKey: 'p' }),
  )
  expect(loads).toBe(2)
  // The constructor has already taken this name.
  expect(() => scope._createApiProxy('hd')).toThrow('apiName already defined: hd')
})

it('lets out plain data only', async () => {
  const scope = new CoreChainScopeBase<CoreChainApi>({ impl: 'test', load: async () => TestApi })
  const message = {
    networkInfo,
    password: '',
    credentials: {},
    account: { path: '', address: '' },
    unsignedMsg: { type: EMessageTypesEth.PERSONAL_SIGN, message: '' },
  }
  await expect(scope.hd.signMessage(message)).rejects.toThrow('plain data')
})

it('answers for chains without software keys', async () => {
  const alph = getCoreChainApiScopeByImpl({ impl: 'alph' })
  const template = "m/44'/1234'/{index}'"
  await expect(alph.hd.getAddressesFromHd({ ...hdParams, template, indexes: [0] })).rejects.toThrow(
    NotImplemented,
  )
  // The proxy hands out a function for a name that the chain lacks, so the failure comes as a
  // rejection when it is called, not when it is read.
  const unknown: unknown = Reflect.get(alph.hd, 'getCoinName')
  await expect((unknown as () => Promise<unknown>)()).rejects.toThrow(
    'coreApi method not defined: coreChainApi.alph.hd.getCoinName',
  )
  const allNetworks = getCoreChainApiScopeByImpl({ impl: 'zodoradaz' })
  // Three indexes go in, but one entry comes back, with the first index in its path and no address
  // or key.
  expect(
    await allNetworks.hd.getAddressesFromHd({ ...hdParams, template: 'z/{index}', indexes: [3, 4, 5] }),
  ).toEqual({
    addresses: [{ address: '', publicKey: '', path: 'z/3' }],
  })
})
