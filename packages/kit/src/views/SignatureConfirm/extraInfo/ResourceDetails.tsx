/*
 * Loads an account's resources through the background service and draws one bar for each, with a
 * help link below. Loading, failure and success all come out of one result object: neither field
 * set means loading, an error replaces the whole view with a retry, and a list is drawn.
 */
import { useIntl } from 'react-intl'
import { Button, Progress, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getErrorText } from '@shared/errors/getErrorText'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { AccountResource } from '@shared/types/accountResource'

/**
 * Holds one outcome or the other; both are missing until the first answer.
 */
type Loaded = { resources?: AccountResource[]; error?: unknown }

/** How much an account has left of what transactions use up beside coins. */
export function ResourceDetails(account: { accountId: string; networkId: string }) {
  const { formatMessage } = useIntl()
  const helpLink = useHelpLink({ path: 'articles/11461320' })
  const { accountId, networkId } = account
  // A rejection is turned into a value here, so the view can show it instead of staying on the
  // skeleton. The empty default covers the time before any result, and a change of account or
  // network loads again.
  const { result: { resources, error } = {}, run } = usePromiseResult(
    () =>
      backgroundApiProxy.serviceAccountProfile.fetchAccountResources({ accountId, networkId }).then(
        (found): Loaded => ({ resources: found }),
        (failure: unknown): Loaded => ({ error: failure }),
      ),
    [accountId, networkId],
  )
  // Retrying runs the same request again with the current ids.
  if (error !== undefined) {
    return (
      <RetryAlert type="critical" icon="ErrorOutline" title={getErrorText(error)} asksAgain onRetry={run} />
    )
  }
  const write = (amount: number) => numberFormat(String(amount), { formatter: 'balance' })
  // Only a missing list gives the skeleton; an empty one gives no bars. With 300 left of 1,500 the
  // bar stands at 20, and a total of 0 gives 0 instead of a division by zero.
  return (
    <YStack gap="$5">
      {resources?.map(({ name, available, total }) => (
        <YStack key={name} gap="$2">
          <XStack justifyContent="space-between" gap="$3">
            <SizableText>{formatMessage({ id: name })}</SizableText>
            <SizableText color="$textSubdued" fontVariant="tabular-nums">
              {`${write(available)} / ${write(total)}`}
            </SizableText>
          </XStack>
          <Progress value={total > 0 ? (available / total) * 100 : 0} />
        </YStack>
      )) ?? <Skeleton.BodyMd />}
      <Button
        variant="tertiary"
        size="small"
        icon="QuestionmarkOutline"
        alignSelf="flex-start"
        ml="$-2"
        onPress={() => openUrlExternal(helpLink)}
      >
        {formatMessage({ id: ETranslations.global_learn_more })}
      </Button>
    </YStack>
  )
}
