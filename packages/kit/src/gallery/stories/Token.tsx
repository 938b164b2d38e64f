/*
 * Compares how the token picture looks across its props: size, NFT shape, network badge, a dark
 * icon and the fallbacks when no picture is given. The elements are built in place without state,
 * from pictures looked up once when the module loads.
 */
import { Layout } from '@components/gallery/Layout'
import { XStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { findCoinPicture } from '@kit/pictures/findPicture'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const bitcoin = findCoinPicture('BTC')
const coin = findCoinPicture('SOL')
const darkCoin = findCoinPicture('ALGO')
/**
 * Kept as literals, for a plain array would widen to string and no longer fit the size prop. The
 * first and the last case both go through this list.
 */
const sizes = ['xs', 'sm', 'md', 'lg', 'xl'] as const
const row = { gap: '$3', alignItems: 'center' } as const

/**
 * The NFT case sets the flag as absent, true and false, so the first and third can be compared.
 * The last case gives a symbol and a network but no picture in each size, then two tokens with
 * nothing to go by, one of them an NFT. Tokens that stand alone set alignSelf, so that a
 * stretching parent doesn't widen them.
 */
export default function TokenGallery() {
  return (
    <Layout
      componentName="Token"
      getFilePath={() => 'packages/kit/src/gallery/stories/Token.tsx'}
      elements={[
        {
          title: 'size',
          element: (
            <XStack {...row}>
              {sizes.map((size) => (
                <Token key={size} size={size} tokenImageUri={bitcoin} />
              ))}
            </XStack>
          ),
        },
        {
          title: 'isNFT',
          element: (
            <XStack {...row}>
              <Token size="md" tokenImageUri={coin} />
              <Token size="md" tokenImageUri={coin} isNFT />
              <Token size="md" tokenImageUri={coin} isNFT={false} />
            </XStack>
          ),
        },
        {
          title: 'networkImageUri',
          element: (
            <Token size="md" alignSelf="flex-start" networkImageUri={bitcoin} tokenImageUri={bitcoin} />
          ),
        },
        {
          title: 'black icon',
          element: (
            <Token size="md" alignSelf="flex-start" networkImageUri={darkCoin} tokenImageUri={darkCoin} />
          ),
        },
        {
          title: 'No picture given',
          element: (
            <XStack {...row}>
              {sizes.map((size) => (
                <Token
                  key={size}
                  size={size}
                  symbol="ETH"
                  networkId={presetNetworksMap.arbitrum.id}
                  showNetworkIcon
                />
              ))}
              <Token />
              <Token isNFT />
            </XStack>
          ),
        },
      ]}
    />
  )
}
