import { createStore, type EIP6963ProviderDetail } from 'mipd'
import { useSyncExternalStore } from 'react'

/** A wallet that has told this site of itself (EIP-6963). */
export type Wallet = EIP6963ProviderDetail

const announced = createStore()

export const useWallets = (): readonly Wallet[] =>
  useSyncExternalStore(announced.subscribe, announced.getProviders)
