/*
 * Shows the receiving address and a claim button, with alerts for an account that can't claim and
 * for a refusal. The state and the request itself come from useEnergyClaim; this component turns
 * them into texts and button states.
 */
import { useIntl } from 'react-intl'
import { Alert, Button, SizableText, YStack } from '@components/index'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatDate } from '@shared/helpers/formatDate'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useEnergyClaim } from './useEnergyClaim'

/** Who gets the energy, and the button that asks for it. */
export function EnergyClaim({
  account,
  network,
  isAvailable = true,
}: {
  account: NetworkAccount
  network: ServerNetwork
  /**
   * Counts as true when left out, as RewardCenterContent does.
   */
  isAvailable?: boolean
}) {
  const { formatMessage } = useIntl()
  const { remaining, nextTime, isClaiming, hasClaimed, refusal, claim } = useEnergyClaim({ account, network })
  // Both values are undefined until the stored claim time is read. The second test also narrows
  // nextTime for formatDate.
  const isUsedUp = remaining === 0 && nextTime !== undefined
  // The button needs exactly 1 remaining, so it is disabled both at 0 and while the number is
  // undefined. With 0 remaining the hint names the next time; otherwise it states the daily rule.
  // An unavailable account keeps the button disabled and drops the hint.
  return (
    <YStack gap="$4">
      <AddressInfoItem
        label={formatMessage({ id: ETranslations.global_address })}
        address={account.address}
        networkId={network.id}
      />
      {!isAvailable && (
        <Alert title={formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })} />
      )}
      {refusal && (
        <Alert
          type="critical"
          icon="ErrorSolid"
          title={formatMessage({ id: ETranslations.energy_claim_refused })}
          description={refusal}
        />
      )}
      <YStack gap="$2">
        <Button
          size="large"
          variant="primary"
          icon={hasClaimed ? 'CheckRadioSolid' : undefined}
          disabled={!isAvailable || remaining !== 1}
          loading={isClaiming}
          onPress={claim}
        >
          {formatMessage({ id: hasClaimed ? ETranslations.earn_claimed : ETranslations.earn_claim })}
        </Button>
        {isAvailable && (
          <SizableText size="$bodyMd" color="$textSubdued" textAlign="center">
            {isUsedUp
              ? formatMessage({ id: ETranslations.energy_claim_next }, { time: formatDate(nextTime) })
              : formatMessage({ id: ETranslations.energy_claim_daily })}
          </SizableText>
        )}
      </YStack>
    </YStack>
  )
}
