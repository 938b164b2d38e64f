import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalReceiveRoutes, type ReceiveTokenParams } from '@shared/routes'

const { CreateInvoice, ReceiveToken } = EModalReceiveRoutes

/** The page on which an account is paid: by its address or, over Lightning, by an invoice. */
export const describeReceive = (params: ReceiveTokenParams) =>
  networkHelpers.isLightningNetworkByNetworkId(params.networkId)
    ? ({
        screen: CreateInvoice,
        params: { networkId: params.networkId, accountId: params.account.id },
      } as const)
    : ({ screen: ReceiveToken, params } as const)
