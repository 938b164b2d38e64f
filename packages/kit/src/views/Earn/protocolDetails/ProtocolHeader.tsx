/*
 * Heads the product page with the token's icon, its symbol, the yearly rate and an optional share
 * button. The icon depends on token info that may come later than the rest, while the symbol comes
 * on its own and is there from the start. The rate and its action icon appear together, and only
 * once there are rate details.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, useMedia, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../../Staking/components/EarnText'
import type { EarnTokenInfo } from '../../Staking/components/ProtocolDetails/earnActionContext'
import { EarnActionIcon } from '../../Staking/components/ProtocolDetails/EarnActionIcon'
import { AprText } from '../components/AprText'

type ProtocolHeaderProps = Pick<ProtocolDetailsV2Data, 'apyDetail'> & {
  symbol: string
  /**
   * While this is undefined, the icon gets neither an image nor a network, only the symbol.
   */
  tokenInfo: EarnTokenInfo | undefined
  /**
   * Leaving it out removes the share button altogether, so a caller that can't share needs no
   * other flag.
   */
  onShare?: () => void
}

/** The token and what it brings a year. */
export function ProtocolHeader({ symbol, apyDetail, tokenInfo, onShare }: ProtocolHeaderProps) {
  const { formatMessage } = useIntl()
  // The text size is a plain prop of AprText, so it is chosen here in code, whereas the wrapping
  // of the row goes through $xs style props.
  const { xs } = useMedia()
  return (
    <XStack alignItems="center" gap="$3" $xs={{ flexWrap: 'wrap' }}>
      <Token
        size="lg"
        tokenImageUri={tokenInfo?.token?.logoURI}
        symbol={symbol}
        networkId={tokenInfo?.networkId}
        showNetworkIcon
      />
      <YStack flex={1} $xs={{ flexBasis: 'calc(100% - 52px)' }}>
        <SizableText size="$bodyMd" color="$textSubdued">
          {symbol}
        </SizableText>
        {apyDetail && (
          <XStack alignItems="center" gap="$1">
            <AprText asset={apyDetail} size={xs ? '$headingXl' : '$heading3xl'} textAlign="left" />
            <EarnActionIcon title={apyDetail.title?.text} actionIcon={apyDetail.button} />
          </XStack>
        )}
        <EarnText text={apyDetail?.description} size="$bodyMd" color="$textSubdued" />
      </YStack>
      {onShare && (
        <IconButton
          icon="ShareOutline"
          variant="tertiary"
          title={formatMessage({ id: ETranslations.explore_share })}
          onPress={onShare}
        />
      )}
    </XStack>
  )
}
