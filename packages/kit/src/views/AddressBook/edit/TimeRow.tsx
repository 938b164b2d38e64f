/*
 * A row with a title on one side and a date and time, without seconds, on the other.
 */
import { SizableText, XStack } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'

/**
 * Without a time, or with 0, there is no row.
 */
export const TimeRow = ({ title, time }: { title: string; time?: number }) =>
  time ? (
    <XStack justifyContent="space-between" gap="$3">
      <SizableText size="$bodyMd" color="$textSubdued">
        {title}
      </SizableText>
      <SizableText size="$bodyMd" color="$textSubdued" textAlign="right" flexShrink={1}>
        {formatDate(time, { hideSeconds: true })}
      </SizableText>
    </XStack>
  ) : null
