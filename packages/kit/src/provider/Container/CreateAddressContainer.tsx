/*
 * Answers two events with the account selector of the home scene. The first carries a promise id,
 * and its sender waits until the promise is resolved or rejected here; the second only opens the
 * selector and gets no answer. The listener is a component of its own because it has to sit inside
 * the provider mirror whose selector it works with.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector/useAccountSelectorCreateAddress'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  HomeAccountSelectorProviderMirror,
  useAccountSelectorActions,
} from '@kit/states/jotai/contexts/accountSelector'
import { askQuestion } from '@kit/utils/askQuestion'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

function CreateAddressListener() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const { createAddress } = useAccountSelectorCreateAddress()
  useAppEvent(
    EAppEventBusNames.CreateAddressByDialog,
    async ({ promiseId: id, autoCreateAddress, ...account }) => {
      const { servicePromise } = backgroundApiProxy
      // The wallet id is derived from the indexed account's id. It is put after the spread below,
      // so it wins over one that came with the event.
      const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: account.indexedAccountId })
      try {
        const title = intl.formatMessage({ id: ETranslations.global_create_address })
        // With autoCreateAddress nobody is asked. Otherwise the answer is both condition and
        // result: a no creates nothing, yet still resolves the promise, with that no as its data.
        const isWanted = autoCreateAddress || (await askQuestion({ title }))
        if (isWanted) await createAddress({ num: 0, account: { ...account, walletId } })
        // Comes after the awaited creation, so whoever waits goes on only once createAddress is
        // through.
        await servicePromise.resolveCallback({ id, data: isWanted })
      } catch (error) {
        // A failure has to settle the promise as well, or the sender would get no answer from
        // here. The error goes over as a plain object.
        await servicePromise.rejectCallback({ id, error: errorHelpers.toPlainErrorObject(error) })
      }
    },
  )
  useAppEvent(EAppEventBusNames.ShowSwitchAccountSelector, ({ networkId: linkNetworkId }) =>
    actions.current.showAccountSelector({
      navigation,
      sceneName: EAccountSelectorSceneName.home,
      num: 0,
      linkNetwork: true,
      linkNetworkId,
    }),
  )
  return null
}

/**
 * Makes the address that an account lacks on a network, when something in the background needs it. Where it can't have
 * one, the user chooses another account.
 */
export const CreateAddressContainer = () => (
  <HomeAccountSelectorProviderMirror>
    <CreateAddressListener />
  </HomeAccountSelectorProviderMirror>
)
