/*
 * Shows the search in a frame of fixed height and answers the opening of a market token or coin
 * with a toast that names it.
 */
import { Stack, Toast } from '@components/index'
import { UniversalSearchWithProvider } from '@kit/views/UniversalSearch/UniversalSearchWithProvider'

const tell = (title: string) => Toast.success({ title })

export default function UniversalSearchStory() {
  return (
    <Stack mx={-20} height={640}>
      <UniversalSearchWithProvider
        openMarketToken={({ networkId, address }) => tell(`${networkId} ${address}`)}
        openMarketCoin={({ coingeckoId }) => tell(coingeckoId)}
      />
    </Stack>
  )
}
