import { Alert, Stack } from '@components/index'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector'
import { useSwapAlertsAtom, type SwapAlert } from '@kit/states/jotai/contexts/swap'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ESwapAlertLevel } from '@shared/enums/swap'

const looks = {
  [ESwapAlertLevel.INFO]: { type: 'info', icon: 'InfoCircleOutline' },
  [ESwapAlertLevel.WARNING]: { type: 'warning', icon: 'InfoCircleOutline' },
  [ESwapAlertLevel.ERROR]: { type: 'critical', icon: 'ErrorOutline' },
} as const

/** What the user should know before paying, with the way out where there is one. */
export function SwapAlerts() {
  const [alerts] = useSwapAlertsAtom()
  const { createAddress } = useAccountSelectorCreateAddress()
  const create = async ({ action }: SwapAlert) => {
    const { num, account } = action?.actionData ?? {}
    const { walletId, indexedAccountId, networkId, deriveType } = account ?? {}
    if (num === undefined || !walletId || !indexedAccountId || !networkId || !deriveType) return
    await tryWithToast(() =>
      createAddress({ num, account: { walletId, indexedAccountId, networkId, deriveType } }),
    )
  }
  if (alerts.length === 0) return null
  return (
    <Stack gap="$2">
      {alerts.map((alert) => {
        const { alertLevel, icon, title, message, action } = alert
        return (
          <Alert
            key={action?.actionData.key ?? title ?? message}
            {...looks[alertLevel]}
            {...(icon && { icon })}
            title={title ?? message ?? ''}
            description={title && message}
            action={action && { primary: action.actionLabel, onPrimaryPress: () => create(alert) }}
          />
        )
      })}
    </Stack>
  )
}
