/*
 * Takes a network, a first number and a count, and creates that many accounts of one wallet. For a
 * single network it only passes the values on to the preview page. For all networks it first has
 * the missing keys exported, then starts the batch flow through createAccounts without a preview.
 * The user's numbers start at 1 while the indexes in the background calls start at 0, and submit
 * converts between them.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listAddressNetworkIds } from '@kit/utils/listAddressNetworkIds'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EAccountManagerStacksRoutes, type AccountManagerStacksParamList } from '@shared/routes'
import {
  BatchCreateAccountFormBase,
  type BatchCreateAccountFormValues,
} from '../components/BatchCreateAccount/BatchCreateAccountFormBase'
import { createAccounts } from '../components/BatchCreateAccount/createAccounts'
import { listIndexes } from '../components/BatchCreateAccount/planBatch'

type Route = EAccountManagerStacksRoutes.BatchCreateAccountForm

/** An air-gap device is asked for what it hasn't shown yet. */
async function exportKeysOfAllNetworks(wanted: { walletId: string; indexes: number[] }) {
  const { serviceBatchCreateAccount, serviceQrWallet } = backgroundApiProxy
  // Lists the networks to cover, default ones included, so that the export below can tell which
  // keys are missing.
  const places = await serviceBatchCreateAccount.buildBatchCreateAccountsNetworksParams({
    walletId: wanted.walletId,
    includingDefaultNetworks: true,
  })
  await serviceQrWallet.exportMissingKeys({ ...wanted, places })
}

/** Many accounts by their numbers. On one network the user sees them before they are created. */
export default function BatchCreateAccountForm() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<AccountManagerStacksParamList>()
  const { walletId, networkId: defaultNetworkId } = useAppRoute<AccountManagerStacksParamList, Route>().params
  // Undefined until loaded. The memo below passes that on, so the form can tell a list that is
  // still loading from one that is there.
  const { result: ownIds } = usePromiseResult(() => listAddressNetworkIds({ walletId }), [walletId])
  // The preset network is put ahead of those the wallet has addresses on. The memo keeps the same
  // array between renders until ownIds changes.
  const networkIds = useMemo(() => ownIds && [presetNetworksMap.zodoradaz.id, ...ownIds], [ownIds])

  const submit = async ({ networkId, from, count }: BatchCreateAccountFormValues) => {
    // The preview gets the numbers just as the form gave them, so the conversion below must not be
    // applied on this way. Replacing the route means that going back from the preview doesn't lead
    // to the form.
    if (!networkHelpers.isAllNetwork({ networkId })) {
      const params = { walletId, networkId, from, count }
      return navigation.replace(EAccountManagerStacksRoutes.BatchCreateAccountPreview, params)
    }
    // Both ends are included, hence the 2: one for counting from 0 and one because the first
    // account is part of the count. From 3 with a count of 5 gives indexes 2 to 6, which are the
    // accounts numbered 3 to 7. From 1 with a count of 1 gives 0 to 0.
    const range = { fromIndex: Number(from) - 1, toIndex: Number(from) + Number(count) - 2 }
    const hasKeys = await tryWithToast(() =>
      exportKeysOfAllNetworks({ walletId, indexes: listIndexes(range) }),
    )
    // Without the keys nothing is started, and the form stays open for another try.
    if (!hasKeys) return undefined
    return createAccounts({
      walletId,
      navigation,
      allNetworkInfo: { accountCount: Number(count) },
      // Handed over as a function, so that createAccounts decides when the flow starts. The range
      // spread into it is the one the keys were exported for, and the two must stay the same.
      run: () =>
        backgroundApiProxy.serviceBatchCreateAccount.startBatchCreateAccountsFlowForAllNetwork({
          ...range,
          walletId,
          saveToDb: true,
          hideCheckingDeviceLoading: true,
          showUIProgress: true,
        }),
    })
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_copy_addresses_range })} />
      <Page.Body pb="$5">
        <BatchCreateAccountFormBase
          defaultNetworkId={defaultNetworkId}
          networkIds={networkIds}
          onSubmit={submit}
        />
      </Page.Body>
    </Page>
  )
}
