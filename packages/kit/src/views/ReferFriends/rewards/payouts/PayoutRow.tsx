/*
 * Draws one payout as a pressable row with its token, time and amount. Pressing it opens a dialog
 * that has the token amount as its title, the formatted creation date below and PayoutDetails as
 * its content. The whole payout is passed on, both to the details and to RewardAmount.
 */
import { useIntl } from 'react-intl'
import { Badge, Dialog, XStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { ReferralPayout } from '@shared/types/referral'
import { RewardAmount } from '../RewardAmount'
import { PayoutDetails } from './PayoutDetails'

export function PayoutRow({ payout }: { payout: ReferralPayout }) {
  const { formatMessage, formatTime } = useIntl()
  // Two network ids are in use: the payout's own goes with the address, the token's with the token
  // icon. An unpaid payout shows a pending badge where the address would stand, though its dialog
  // still gets the address.
  const { token, address, networkId, createdAt, isPaid, amount } = payout
  return (
    <ListItem
      role="button"
      renderAvatar={
        <Token
          tokenImageUri={token.logoURI}
          symbol={token.symbol}
          tokenAddress={token.address}
          isNative={token.isNative}
          networkId={token.networkId}
          showNetworkIcon
        />
      }
      renderItemText={
        <ListItem.Text
          flex={1}
          primary={
            isPaid ? (
              <Address address={address} networkId={networkId} isShort size="$bodyLgMedium" color="$text" />
            ) : (
              <XStack>
                <Badge badgeType="info">{formatMessage({ id: ETranslations.global_pending })}</Badge>
              </XStack>
            )
          }
          secondary={formatTime(createdAt)}
        />
      }
      onPress={() =>
        Dialog.show({
          title: writeTokenAmount({ amount, symbol: token.symbol }),
          description: formatDate(createdAt),
          showFooter: false,
          renderContent: <PayoutDetails {...payout} />,
        })
      }
    >
      <RewardAmount {...payout} />
    </ListItem>
  )
}
