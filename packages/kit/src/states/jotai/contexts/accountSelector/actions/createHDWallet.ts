/*
 * Creates a wallet from a phrase in two steps run by withFinalizeWalletSetupStep. The first
 * creates and selects the wallet; the second adds accounts and relies on that selection, because
 * addDefaultNetworkAccounts reads its network from slot 0.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { restoredWalletsAtom } from '@background/states/atoms'
import { addDefaultNetworkAccounts } from './addDefaultNetworkAccounts'
import { autoSelectToCreatedWallet } from './autoSelectToCreatedWallet'
import { withFinalizeWalletSetupStep, type NewWallet } from './withFinalizeWalletSetupStep'

/** Makes the wallet of a phrase, selects it and gives it its first accounts. */
export const createHDWallet = (
  get: Getter,
  set: Setter,
  phrase: {
    /** Encoded. */
    mnemonic: string
    isWalletBackedUp?: boolean
    isNewPhrase?: boolean
  },
): Promise<NewWallet> =>
  withFinalizeWalletSetupStep({
    createWalletFn: async () => {
      const created = await backgroundApiProxy.serviceAccount.createHDWallet(phrase)
      await autoSelectToCreatedWallet(get, set, created)
      // Only a phrase that is not marked new and did not hit an existing wallet is recorded, so
      // entering a known phrase again adds no second id.
      if (!phrase.isNewPhrase && !created.isOverrideWallet)
        await restoredWalletsAtom.set(({ ids }) => ({ ids: [...ids, created.wallet.id] }))
      return created
    },
    generatingAccountsFn: (created) => addDefaultNetworkAccounts(get, set, created),
  })
