import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { TransferInfo } from '@shared/types/transferInfo'

/**
 * What the user chose in a form is known by what the form has read. Asked for once more, it would have no name, and its
 * amount no decimals, for who has lost the connection since.
 */
export const keepChosenTokens = ({
  backgroundApi,
  networkId,
  transfersInfo,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  transfersInfo: TransferInfo[]
}): Promise<void> =>
  runAndLogFailure('The tokens of a payment could not be stored', async () => {
    const { localTokens } = backgroundApi.simpleDb
    const chosen = transfersInfo.flatMap(({ tokenInfo }) => tokenInfo ?? [])
    const known = await Promise.all(
      chosen.map(({ address }) => localTokens.getToken({ networkId, tokenIdOnNetwork: address })),
    )
    const tokens = chosen.filter((_, index) => !known[index])
    if (tokens.length > 0) await localTokens.updateTokens({ networkId, tokens })
  })
