/*
 * Draws a bordered card with a heading and one row per reward token, or nothing while rewards is
 * undefined. Each row pairs the token's image and title with an action icon and puts a description
 * beneath. The icon gets the protocolInfo and tokenInfo of the whole product, plus the token and
 * price of its own row, so an action can tell the reward token from the product's. Rows are keyed
 * by token address, which therefore has to be unique within the list.
 */
import { Fragment } from 'react'
import { Divider, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { EarnRewards } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { EarnTooltip } from '../components/EarnTooltip'
import { EarnValueText } from '../components/EarnValueText'
import type { EarnActionContext } from '../components/ProtocolDetails/earnActionContext'
import { EarnActionIcon } from '../components/ProtocolDetails/EarnActionIcon'

/**
 * The context values are not read here, only passed on to the icon of each row. Rewards may be
 * undefined so that callers can hand over the server's field without testing it first.
 */
type ProtocolRewardsProps = EarnActionContext & { rewards: EarnRewards | undefined }

/** What a product pays on top, by token. */
export const ProtocolRewards = ({ rewards, protocolInfo, tokenInfo }: ProtocolRewardsProps) =>
  rewards && (
    <YStack p="$3.5" gap="$3" bg="$bgSubdued" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
      <XStack alignItems="center" gap="$1">
        <EarnText text={rewards.title} size="$bodyMd" color="$textSubdued" />
        <EarnTooltip title={rewards.title.text} tooltip={rewards.tooltip} />
      </XStack>
      {rewards.tokens.map(({ token, title, description, button }, at) => (
        <Fragment key={token.info.address}>
          {at > 0 && <Divider />}
          <YStack gap="$1">
            <XStack alignItems="center" gap="$2" $xs={{ flexWrap: 'wrap' }}>
              <Token size="sm" tokenImageUri={token.info.logoURI} symbol={token.info.symbol} />
              <EarnValueText
                text={title}
                size="$bodyLgMedium"
                flex={1}
                overflowWrap="anywhere"
                $xs={{ flexBasis: '75%' }}
              />
              <EarnActionIcon
                title={title.text}
                actionIcon={button}
                protocolInfo={protocolInfo}
                tokenInfo={tokenInfo}
                token={token.info}
                price={token.price}
              />
            </XStack>
            <EarnValueText text={description} size="$bodyMd" color="$textSubdued" />
          </YStack>
        </Fragment>
      ))}
    </YStack>
  )
