/*
 * Decodes the transactions of one confirmation side by side, hands the results together to
 * nameOtherSpenders, and then rebuilds at most one display, that of the first. This happens just
 * where the first was parsed locally and has a display. Its own rows then follow a network row, an
 * account row and a divider, which is left out if there are no rows to set apart. The other
 * transactions go back as nameOtherSpenders left them.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  convertAddressToSignatureConfirmAddress,
  convertDecodedTxActionsToSignatureConfirmTxDisplayTitle,
  convertNetworkToSignatureConfirmNetwork,
} from '@chains/display'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxDisplay } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { ConfirmedTx } from './decodeForConfirmation'
import { nameOtherSpenders } from './nameOtherSpenders'

/** All transactions of one confirmation. A display of the app's own begins with the network and the account. */
export async function buildDecodedTxs({
  backgroundApi: { serviceAccount, serviceSignatureConfirm },
  unsignedTxs,
  ...params
}: Omit<ConfirmedTx, 'unsignedTx' | 'accountAddress' | 'isMultiTxs'> & {
  backgroundApi: BackgroundApi
  unsignedTxs: UnsignedTx[]
  accountAddress?: string
}): Promise<DecodedTx[]> {
  const { accountId, networkId } = params
  // An empty address counts as missing too and is looked up.
  const accountAddress =
    params.accountAddress || (await serviceAccount.getAccountAddressForApi({ accountId, networkId }))
  const isMultiTxs = unsignedTxs.length > 1
  const decodedTxs = nameOtherSpenders(
    await Promise.all(
      unsignedTxs.map((unsignedTx) =>
        serviceSignatureConfirm.buildDecodedTx({ ...params, accountAddress, unsignedTx, isMultiTxs }),
      ),
    ),
  )
  const [first, ...others] = decodedTxs
  // For an empty list, first is undefined, so it ends here as well.
  if (!first?.isLocalParsed || !first.txDisplay) return decodedTxs
  const { title, components, alerts } = first.txDisplay
  const showAccountName = networkHelpers.isLightningNetworkByNetworkId(networkId)
  const txDisplay: TxDisplay = {
    title: title || convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({ decodedTxs, unsignedTxs }),
    components: [
      convertNetworkToSignatureConfirmNetwork({ networkId }),
      convertAddressToSignatureConfirmAddress({ address: accountAddress, showAccountName }),
      ...(components.length > 0 ? [{ type: EParseTxComponentType.Divider } as const] : []),
      ...components,
    ],
    alerts,
  }
  // A copy carries the new display; the decoded record itself stays unchanged.
  return [{ ...first, txDisplay }, ...others]
}
