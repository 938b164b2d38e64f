/*
 * Draws a name field with a letter count, and next to it a select of earlier names when there are
 * some. The names are read from the change history of the given subject. Typing and picking both
 * end in the same `onChange`, so the caller can't tell them apart and holds the value itself.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Input, SizableText, YStack, type InputProps } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EarlierNames } from './EarlierNames'

export type NameHistoryInfo = {
  entityId: string
  entityType: EChangeHistoryEntityType
  contentType: EChangeHistoryContentType
}

type RenameInputWithNameSelectorProps = InputProps & {
  /** Takes names of any length, and counts no letters. */
  disabledMaxLengthLabel?: boolean
  /** Whose earlier names are offered. */
  nameHistoryInfo: NameHistoryInfo
}

/**
 * Both the limit and the count go by the string's `length`, where an emoji can take two places or
 * more.
 */
const longestName = 40

async function listNames(subject: NameHistoryInfo): Promise<string[]> {
  const changes = await backgroundApiProxy.simpleDb.changeHistory.getChangeHistory(subject)
  // Both sides of a change count, or the very first name would be lost. Changes from "Second" to
  // "Now" and from "First" to "Second" give Now, Second, Second, First, of which the set keeps
  // Now, Second, First. Empty names drop out.
  return [...new Set(changes.flatMap((change) => [change.value, change.oldValue]))].filter(Boolean)
}

/** The field for a new name. Names that the thing had before can be picked again. */
export function RenameInputWithNameSelector({
  disabledMaxLengthLabel = false,
  nameHistoryInfo,
  value = '',
  onChange,
  ...input
}: RenameInputWithNameSelectorProps) {
  // Taken apart so that the names are read again only when one of the three differs, and not
  // whenever the caller passes a new object with the same content.
  const { entityId, entityType, contentType } = nameHistoryInfo
  const { result: names } = usePromiseResult(
    () => listNames({ entityId, entityType, contentType }),
    [entityId, entityType, contentType],
    { initResult: [] },
  )
  // Goes by what is typed at the moment, so a name leaves the list while the field holds it and
  // returns afterwards.
  const otherNames = names.filter((name) => name !== value)
  const selector = <EarlierNames names={otherNames} onChange={(name) => onChange?.(name)} />
  return (
    <YStack gap="$1.5">
      <Input
        size="large"
        maxLength={disabledMaxLengthLabel ? undefined : longestName}
        value={value}
        onChange={onChange}
        addOns={otherNames.length > 0 ? [{ renderContent: selector }] : undefined}
        {...input}
      />
      {!disabledMaxLengthLabel && (
        <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums" alignSelf="flex-end">
          {`${value.length}/${longestName}`}
        </SizableText>
      )}
    </YStack>
  )
}
