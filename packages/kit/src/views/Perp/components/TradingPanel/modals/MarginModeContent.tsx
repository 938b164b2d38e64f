/*
 * Lets somebody switch a market between cross and isolated margin. Account data, market and
 * positions are read live, while the coin is fixed by the caller, so the data counts only as long
 * as it belongs to that coin. An open position or a market without cross margin disables the
 * choice and shows a warning. Otherwise `confirm` sends the mode through `changeLeverage` and
 * closes the dialog on success.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Button, Radio, useDialogInstance, YStack } from '@components/index'
import { usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { EActionType } from '@kit/views/Perp/withToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { TradingGuardWrapper } from '../TradingGuardWrapper'
import { changeLeverage } from './changeLeverage'
import { useAccountLeverage } from './useAccountLeverage'

type MarginMode = 'cross' | 'isolated'

/** The content of the dialog in which the margin mode is chosen. */
export function MarginModeContent({ coin }: { coin: string }) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  const { asset, activeAssetData } = useAccountLeverage()
  const [{ activePositions }] = usePerpsActivePositionAtom()
  // Stays undefined until something is pressed. Till then the radio shows the current mode and
  // follows it, and there is nothing to confirm.
  const [chosen, setChosen] = useState<MarginMode>()
  const [isLoading, setIsLoading] = useState(false)

  // The page beneath may have gone on to another market.
  const data = activeAssetData?.coin === coin ? activeAssetData : undefined
  const current = data?.leverage.type
  const hasPosition = activePositions.some(({ position }) => position.coin === coin)
  // A given `onlyIsolated` decides alone, even when it is false. Only where it is null or
  // undefined does a non-empty `marginMode` count.
  const isCrossMissing = Boolean(asset.universe?.onlyIsolated ?? asset.universe?.marginMode)
  // The exchange refuses both.
  const problem = hasPosition
    ? ETranslations.perp_margin_mode_has_position_msg
    : isCrossMissing && ETranslations.perp_margin_mode_only_isolated_msg

  const confirm = async () => {
    // Without data for this coin there is no account or asset to send the change for.
    if (!data || !chosen) return
    setIsLoading(true)
    // The leverage is sent as it stands, for the same call sets both and only the mode is meant to
    // change.
    const isChanged = await changeLeverage({
      actionType: EActionType.UPDATE_MARGIN_MODE,
      accountAddress: data.accountAddress,
      assetId: data.assetId,
      isCross: chosen === 'cross',
      leverage: data.leverage.value,
    })
    setIsLoading(false)
    if (isChanged) void dialog.close()
  }
  return (
    <YStack gap="$5">
      {problem && <Alert type="warning" title={formatMessage({ id: problem }, { coin })} />}
      <Radio
        value={chosen ?? current}
        onChange={setChosen}
        disabled={!data || Boolean(problem)}
        options={[
          {
            value: 'cross',
            label: formatMessage({ id: ETranslations.perp_trade_cross }),
            description: formatMessage({ id: ETranslations.perp_trade_cross_desc }),
          },
          {
            value: 'isolated',
            label: formatMessage({ id: ETranslations.perp_trade_isolated }),
            description: formatMessage({ id: ETranslations.perp_trade_isolated_desc }),
          },
        ]}
      />
      <TradingGuardWrapper>
        <Button
          variant="primary"
          size="large"
          loading={isLoading}
          disabled={!data || Boolean(problem) || !chosen || chosen === current}
          onPress={confirm}
        >
          {formatMessage({ id: ETranslations.global_confirm })}
        </Button>
      </TradingGuardWrapper>
    </YStack>
  )
}
