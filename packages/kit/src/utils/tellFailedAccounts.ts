/*
 * Shows an error toast for each network and address type on which creating an account failed, with
 * the names looked up in the background and the reason taken from the error.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getErrorText } from '@shared/errors/getErrorText'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type AddedAccounts = Awaited<ReturnType<typeof backgroundApiProxy.serviceAccount.addHDOrHWAccountsFn>>

/** Names the networks on which an account got no address. */
export async function tellFailedAccounts({
  failedAccounts,
}: Pick<AddedAccounts, 'failedAccounts'>): Promise<void> {
  const { serviceNetwork } = backgroundApiProxy
  // Goes one by one, so the toasts appear in the order of the list; an empty list shows none.
  for (const { networkId, deriveType, error } of failedAccounts) {
    const network = await serviceNetwork.getNetworkSafe({ networkId })
    const deriveInfo = await serviceNetwork.getDeriveInfoOfNetwork({ networkId, deriveType })
    // Where a name or label isn't found, the raw networkId or deriveType is shown instead.
    appEventBus.emit(EAppEventBusNames.ShowToast, {
      method: 'error',
      title: appLocale.intl.formatMessage(
        { id: ETranslations.feedback_hw_create_unsupported_address_title },
        { network: network?.name ?? networkId, addressType: deriveInfo?.label ?? deriveType },
      ),
      message: getErrorText(error),
    })
  }
}
