/*
 * Lists the figures of the active trading account, followed by its margin row and the buttons for
 * deposit and withdrawal. The address and the summary come from two separate atoms, so either can
 * be there without the other. The rows are built from one table, and both buttons open the same
 * modal with a different argument.
 */
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountAtom, usePerpsActiveAccountSummaryAtom } from '@background/states/atoms'
import { Button, SizableText, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { openHyperLiquidExplorerUrl } from '@kit/utils/openExplorer'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { PerpsAccountNumberValue } from '../DepositWithdraw/PerpsAccountNumberValue'
import { useShowDepositWithdrawModal } from '../DepositWithdraw/useShowDepositWithdrawModal'
import { PerpAccountMMRView } from './PerpAccountMMRView'

/** The exchange's explorer knows nothing of a test chain. */
const hasExplorer = PERPS_NETWORK_ID !== presetNetworksMap.localtest.id

/**
 * The order here is the order on screen. Each field must be a key of the summary, which as const
 * lets the compiler check, and each id must be unique because it is also the row's key. To show
 * another figure, add a line.
 */
const figures = [
  { id: ETranslations.perp_account_value, field: 'accountValue' },
  { id: ETranslations.global_available, field: 'withdrawable' },
  { id: ETranslations.perp_position_margin, field: 'totalMarginUsed' },
  { id: ETranslations.perp_position_profit, field: 'totalUnrealizedPnl' },
] as const

/** What the trading account holds, and the ways to move money into it and out of it. */
export function PerpAccountPanel() {
  const { formatMessage } = useIntl()
  const { showDepositWithdrawModal } = useShowDepositWithdrawModal()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  // May still be missing; the rows then stay in place and get an empty string as their value. Only
  // the unrealized profit is marked as a gain, as it is the one to be read as profit or loss.
  const [summary] = usePerpsActiveAccountSummaryAtom()
  return (
    <YStack gap="$2">
      {accountAddress && (
        <Address
          isShort
          address={accountAddress}
          networkId={PERPS_NETWORK_ID}
          {...(hasExplorer && {
            role: 'link',
            // Given together with the link role, or not at all: without an explorer the spread
            // adds nothing and the address is plain text.
            onPress: () => openHyperLiquidExplorerUrl({ address: accountAddress }),
          })}
        />
      )}
      {figures.map(({ id, field }) => (
        <XStack key={id} alignItems="center" justifyContent="space-between" gap="$3">
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id })}
          </SizableText>
          <PerpsAccountNumberValue
            value={summary?.[field] ?? ''}
            textSize="$bodyMdMedium"
            isGain={field === 'totalUnrealizedPnl'}
          />
        </XStack>
      ))}
      <PerpAccountMMRView />
      <XStack gap="$2.5" pt="$2">
        <Button flex={1} variant="primary" onPress={() => void showDepositWithdrawModal('deposit')}>
          {formatMessage({ id: ETranslations.perp_trade_deposit })}
        </Button>
        <Button flex={1} onPress={() => void showDepositWithdrawModal('withdraw')}>
          {formatMessage({ id: ETranslations.perp_trade_withdraw })}
        </Button>
      </XStack>
    </YStack>
  )
}
