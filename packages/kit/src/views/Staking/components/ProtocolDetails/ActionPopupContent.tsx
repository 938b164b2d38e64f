/*
 * Lays out the body of an earn popup or dialog as up to four blocks in a fixed order: rows of
 * label and value, bullets, a bordered panel of columns, and small texts under a divider. A block
 * is drawn only when its array is present and not empty, so data without any of them leaves just
 * the padded stack. React keys are taken from the texts, so the entries of one block need texts
 * that differ.
 */
import { Divider, SizableText, Stack, XStack, YStack, type StackProps } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { EarnPopupData } from '@shared/types/earnText'
import { EarnIcon } from '../EarnIcon'
import { EarnText } from '../EarnText'

/**
 * `NonNullable` takes the undefined off the optional list so that `[number]` can reach its element
 * type.
 */
type PopupItem = NonNullable<EarnPopupData['items']>[number]

/**
 * The left half may shrink, so a long title gives way to the value. Tabular figures give digits
 * one width, which keeps the values of neighbouring rows aligned.
 */
const PopupItemLine = ({ icon, title, value, token }: PopupItem) => (
  <XStack alignItems="center" justifyContent="space-between" gap="$4">
    <XStack alignItems="center" gap="$2" flexShrink={1}>
      <EarnIcon icon={icon} size="$4.5" color="$iconSubdued" />
      {token?.info.logoURI && <Token size="xs" tokenImageUri={token.info.logoURI} />}
      <EarnText text={title} size="$bodyMd" color="$textSubdued" flexShrink={1} />
    </XStack>
    <SizableText size="$bodyMdMedium" textAlign="right" fontVariant="tabular-nums">
      {value}
    </SizableText>
  </XStack>
)

/** What the server says about a row, block by block. */
export const ActionPopupContent = ({
  items,
  bulletList,
  panel,
  description,
  p = '$5',
}: Omit<EarnPopupData, 'icon'> & Pick<StackProps, 'p'>) => (
  <YStack p={p} gap="$4">
    {items && items.length > 0 && (
      <YStack gap="$3">
        {items.map((item) => (
          <PopupItemLine key={item.title.text} {...item} />
        ))}
      </YStack>
    )}
    {bulletList && bulletList.length > 0 && (
      <YStack gap="$2">
        {bulletList.map((text) => (
          <XStack key={text.text} gap="$2.5">
            <Stack width={4} height={4} mt="$2" borderRadius="$full" bg="$iconSubdued" flexShrink={0} />
            <EarnText text={text} size="$bodyMd" color="$textSubdued" flex={1} />
          </XStack>
        ))}
      </YStack>
    )}
    {panel && panel.length > 0 && (
      <XStack borderWidth={1} borderColor="$borderSubdued" borderRadius="$3" p="$3.5" gap="$3">
        {panel.map((column) => (
          <YStack key={column.title.text} flex={1} gap="$1">
            <EarnText text={column.title} size="$bodyMd" color="$textSubdued" />
            <EarnText
              text={column.description?.text ? column.description : { text: '-' }}
              size="$bodyMdMedium"
              color="$text"
            />
          </YStack>
        ))}
      </XStack>
    )}
    {description && description.length > 0 && (
      <>
        <Divider />
        {description.map((text) => (
          <EarnText key={text.text} text={text} size="$bodySm" color="$textSubdued" />
        ))}
      </>
    )}
  </YStack>
)
