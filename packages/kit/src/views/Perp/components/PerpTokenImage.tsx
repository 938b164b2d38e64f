import { memo } from 'react'
import { Icon, Image, type SizeToken } from '@components/index'
import { getHyperliquidTokenImageUrl } from '../getHyperliquidTokenImageUrl'

/** The picture of a market's coin. */
export const PerpTokenImage = memo(function PerpTokenImage({
  coin,
  size = '$8',
}: {
  coin: string
  size?: SizeToken
}) {
  const src = getHyperliquidTokenImageUrl(coin)
  return (
    <Image
      src={src}
      size={size}
      borderRadius="$full"
      // Some of the exchange's are black on nothing.
      bg={src?.startsWith('https:') ? '#ffffff' : undefined}
      fallback={
        <Image.Fallback bg="$bgStrong">
          <Icon name="CryptoCoinOutline" size="$5" color="$iconSubdued" />
        </Image.Fallback>
      }
    />
  )
})
