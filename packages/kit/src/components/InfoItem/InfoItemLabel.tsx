import type { ReactNode } from 'react'
import { IconButton, Popover, SizableText, Stack, XStack } from '@components/index'

const isText = (content: ReactNode) => typeof content === 'string' || typeof content === 'number'

/** What a fact is called, with more about it behind the icon. */
export const InfoItemLabel = ({
  title,
  questionMarkContent,
}: {
  title: string
  questionMarkContent?: ReactNode
}) => (
  <XStack alignItems="center" flexShrink={1}>
    <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
      {title}
    </SizableText>
    {questionMarkContent && (
      <Popover
        title={title}
        renderTrigger={<IconButton icon="InfoCircleOutline" title={title} variant="tertiary" size="small" />}
        renderContent={
          <Stack p="$5">
            {isText(questionMarkContent) ? (
              <SizableText>{questionMarkContent}</SizableText>
            ) : (
              questionMarkContent
            )}
          </Stack>
        }
      />
    )}
  </XStack>
)
