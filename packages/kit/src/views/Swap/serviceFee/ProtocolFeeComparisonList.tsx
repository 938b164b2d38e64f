import { Icon, Image, SizableText, Stack, XStack, YStack } from '@components/index'
import { otherWalletFeeData } from '@shared/constants/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'

const ownName = 'kelvra'

/** How much of its bar a fee fills, in percent. */
const fillOf = ({ fee, maxFee }: { fee: number; maxFee: number }): number =>
  maxFee > 0 ? Math.min(toDecimal(fee).div(maxFee).times(100).toNumber(), 100) : 0

/** The app's fee beside those of other wallets. */
export function ProtocolFeeComparisonList({ serviceFee }: { serviceFee: number }) {
  const own = { name: ownName, fee: serviceFee, maxFee: 0.875, color: '#44D62C', icon: '' }
  return (
    <YStack gap="$3">
      {[...otherWalletFeeData, own].map((row) => (
        <XStack key={row.name} alignItems="center" gap="$3">
          {row.name === ownName ? (
            <Icon name="KelvraMarkIllus" size="$6" />
          ) : (
            <Image src={row.icon} size="$6" borderRadius="$1" />
          )}
          <Stack flex={1} height="$2" borderRadius="$full" overflow="hidden" bg="$bgStrong">
            <Stack height="100%" style={{ width: `${fillOf(row)}%`, backgroundColor: row.color }} />
          </Stack>
          <SizableText
            size="$bodyMdMedium"
            minWidth="$12"
            textAlign="right"
            fontVariant="tabular-nums"
            color={row.name === ownName ? '$textSuccess' : '$text'}
          >
            {writePercent(row.fee)}
          </SizableText>
        </XStack>
      ))}
    </YStack>
  )
}
