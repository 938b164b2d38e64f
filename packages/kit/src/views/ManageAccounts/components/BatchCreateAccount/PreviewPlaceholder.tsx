import { useIntl } from 'react-intl'
import { Empty, Skeleton, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const rows = [0, 1, 2, 3, 4]

/** Stands where the accounts will be, or says why there are none. */
export function PreviewPlaceholder({ failure, onRetry }: { failure?: string; onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  if (failure !== undefined) {
    return (
      <Empty
        icon="ErrorOutline"
        title={failure}
        buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: onRetry }}
      />
    )
  }
  return (
    <YStack aria-busy px="$5">
      {rows.map((row) => (
        <Stack key={row} py="$2">
          <Skeleton.BodyLg />
          <Skeleton.BodyMd width="$60" />
        </Stack>
      ))}
    </YStack>
  )
}
