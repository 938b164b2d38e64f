import {
  convertDecodedTxActionsToSignatureConfirmTxDisplayTitle,
  convertNetworkToSignatureConfirmNetwork,
} from '@chains/display'
import { EParseTxComponentType, ETransferDirection } from '@shared/enums/txDisplay'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxDisplay, TxDisplayAssets, TxDisplayComponent } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { checkIsSameApproval, checkIsSameAsset, listAssets } from './checkNamesPayments'

type Read = {
  /** The app's own display of it. */
  own: TxDisplayComponent[]
  decodedTx: Pick<DecodedTx, 'actions' | 'networkId' | 'owner'>
}
type Asset = TxDisplayAssets['assets'][number]

const { Address, Approve, Assets, InternalAssets, Network, Token } = EParseTxComponentType

/** What arrives stays as it was told: only the server can say what a call brings. */
function findPayment(told: Asset, { own, decodedTx }: Read): Asset | undefined {
  const assets = listAssets(told)
  const payment = own
    .filter((component) => component.type === InternalAssets)
    .find(
      ({ transferDirection, amountParsed: amount, symbol, isNFT }) =>
        transferDirection === ETransferDirection.Out &&
        assets.some((asset) => checkIsSameAsset(asset, { amount, symbol, isNFT })),
    )
  return payment && { ...payment, networkId: payment.networkId ?? decodedTx.networkId }
}

function replace(told: TxDisplayComponent, read: Read): TxDisplayComponent {
  const { own, decodedTx } = read
  switch (told.type) {
    case Address: {
      const isTold = (other: string) => isSameAddress({ ...decodedTx, address: told.address, other })
      const same = own
        .filter((component) => component.type === Address)
        .find((component) => isTold(component.address))
      // Whoever pays to the own account is on both sides.
      if (!same || isTold(decodedTx.owner)) return told
      const tags = [...same.tags, ...(told.tags ?? [])]
      return { ...told, label: same.label, networkId: same.networkId ?? decodedTx.networkId, tags }
    }
    case Approve: {
      const same = own
        .filter((component) => component.type === Approve)
        .find(({ amountParsed: amount, isInfiniteAmount, token }) =>
          checkIsSameApproval(told, { amount, isInfiniteAmount, symbol: token.info.symbol }),
        )
      return same ? { ...same, balanceParsed: told.balanceParsed } : told
    }
    case Assets: {
      const payments = told.assets.map((asset) => findPayment(asset, read))
      const label = payments.find((payment) => payment)?.label ?? told.label
      return { ...told, label, assets: told.assets.map((asset, index) => payments[index] ?? asset) }
    }
    case Token:
    case InternalAssets:
      return findPayment(told, read) ?? told
    default:
      return told
  }
}

/**
 * A server's display, in the app's own words wherever the app has read the same by itself: in others, a payment passes
 * for a gift, whoever may take tokens for their giver, and all of it for a try on a test network.
 */
export function preferOwn({
  told: { title, components, alerts },
  isRead,
  unsignedTx,
  ...read
}: Read & {
  told: TxDisplay
  unsignedTx: UnsignedTx
  /** The app knows all that it does. */
  isRead: boolean
}): TxDisplay {
  const { decodedTx } = read
  const network = components.findIndex(({ type }) => type === Network)
  return {
    title: isRead
      ? convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
          decodedTxs: [decodedTx],
          unsignedTxs: [unsignedTx],
        })
      : title,
    components: components.map((component, index) => {
      if (index === network) return convertNetworkToSignatureConfirmNetwork(decodedTx)
      try {
        return replace(component, read)
      } catch {
        // The server left out a part of it, which is shown as it came.
        return component
      }
    }),
    alerts,
  }
}
