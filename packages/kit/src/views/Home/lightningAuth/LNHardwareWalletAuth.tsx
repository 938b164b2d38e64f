import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { Empty, Stack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

type LNHardwareWalletAuthProps = { networkId: string; accountId: string; children: ReactNode }

/** Has the user open an account with the device before the Lightning service is asked about it. */
export function LNHardwareWalletAuth({ networkId, accountId, children }: LNHardwareWalletAuthProps) {
  const intl = useIntl()
  const [isLoading, setIsLoading] = useState(false)
  const [isLocked] = useAppIsLockedAtom()
  const { result: isIn, run } = usePromiseResult(
    // Without an answer, the lists themselves tell what is wrong.
    () => backgroundApiProxy.serviceLightning.checkAuth({ accountId, networkId }).catch(() => true),
    [accountId, networkId],
    // The account can also be changed on other tabs.
    { checkIsFocused: isLocked },
  )
  const authenticate = async () => {
    setIsLoading(true)
    await tryWithToast(() => backgroundApiProxy.serviceLightning.exchangeToken({ accountId, networkId }))
    await run({ alwaysSetState: true })
    setIsLoading(false)
  }
  if (isIn === undefined) return null
  if (isIn) return children
  return (
    <Stack flex={1} justifyContent="center" pb="$16">
      <Empty
        icon="LockOutline"
        title={intl.formatMessage({ id: ETranslations.wallet_lightning_auth_title })}
        description={intl.formatMessage({ id: ETranslations.wallet_lightning_auth_desc })}
        buttonProps={{
          children: intl.formatMessage({ id: ETranslations.global_continue }),
          loading: isLoading,
          onPress: authenticate,
        }}
      />
    </Stack>
  )
}
