/*
 * Tells below the form what activating the token costs, or that the cost couldn't be learned. It
 * renders nothing while there is no activation and where the activation has no cost.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { TokenActivation } from './useTokenActivation'

/** On some chains an account pays before it can hold a token. */
export function ActivationNote({
  activation,
  onRetry,
}: {
  activation?: TokenActivation
  onRetry: () => unknown
}) {
  const { formatMessage } = useIntl()
  // Checked before the cost, because useCustomToken allows adding only once the status is 'known'.
  // After a failure the retry offered here is a way to get there.
  if (activation?.status === 'failed') {
    return (
      <Alert
        mt="$5"
        type="warning"
        title={formatMessage({ id: ETranslations.global_network_error_help_text })}
        action={{ primary: formatMessage({ id: ETranslations.global_retry }), onPrimaryPress: onRetry }}
      />
    )
  }
  if (!activation?.cost) return null
  const { fee, deposit, symbol } = activation.cost
  return (
    <Alert
      mt="$5"
      icon="InfoCircleOutline"
      title={formatMessage(
        { id: ETranslations.manage_token_activation },
        {
          fee: writeTokenAmount({ amount: fee, symbol }),
          deposit: writeTokenAmount({ amount: deposit, symbol }),
        },
      )}
    />
  )
}
