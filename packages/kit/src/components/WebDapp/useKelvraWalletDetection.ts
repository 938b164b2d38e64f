import { useState } from 'react'
import { walletRdns } from '@bridge/walletRdns'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { createStore } from 'mipd'

type ProviderInfo = NonNullable<ExternalWalletConnectionInfo['evmEIP6963']>['info']

const name = 'Kelvra Wallet'
const injectedInfo: ProviderInfo = { name, icon: '', rdns: 'injected', uuid: 'kelvra-injected' }

function checkIsInjected(): boolean {
  const own: unknown = Reflect.get(globalThis, '$kelvra')
  return isPlainObject(own) && isPlainObject(own.$private) && own.$private.isKelvra === true
}

function detect() {
  const announced = createStore()
  const found = announced
    .getProviders()
    .map(({ info }) => info)
    .find((info) => info.rdns.toLowerCase().includes(walletRdns) || /kelvra/i.test(info.name))
  announced.destroy()
  const isInjected = checkIsInjected()
  const info = found && { name: found.name, icon: found.icon, rdns: found.rdns, uuid: found.uuid }
  const getKelvraConnectionInfo = (): ExternalWalletConnectionInfo | null => {
    if (info) return { evmEIP6963: { info } }
    return isInjected ? { evmInjected: { global: 'ethereum', name, icon: '' } } : null
  }
  return {
    isKelvraInstalled: info !== undefined || isInjected,
    kelvraProviderInfo: info ?? (isInjected ? injectedInfo : null),
    getKelvraConnectionInfo,
  }
}

/** The maker's own wallet as a program of this browser. */
export const useKelvraWalletDetection = () => useState(detect)[0]
