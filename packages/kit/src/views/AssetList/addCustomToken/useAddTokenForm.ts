import { useForm } from '@components/index'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TokenInfo } from '@shared/types/tokenInfo'

export type AddTokenValues = {
  networkId: string
  contractAddress: string
  /** For a token that has none of its own. */
  symbol: string
}

/** The form, filled in with what is known of the token. */
export function useAddTokenForm({ token, networkId }: { token?: Partial<TokenInfo>; networkId: string }) {
  const pageNetworkId = networkHelpers.isAllNetwork({ networkId }) ? presetNetworksMap.eth.id : networkId
  return useForm<AddTokenValues>({
    mode: 'onChange',
    reValidateMode: 'onBlur',
    defaultValues: {
      networkId: token?.networkId || pageNetworkId,
      contractAddress: token?.address ?? '',
      symbol: token?.symbol ?? '',
    },
  })
}
