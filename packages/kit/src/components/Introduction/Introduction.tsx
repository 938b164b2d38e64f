import type { ReactNode } from 'react'
import { Page, SizableText, YStack } from '@components/index'

type IntroductionProps = { title: string; description: string; children: ReactNode }

/** The body of a page that says what something is good for, beneath a drawing of it. */
export const Introduction = ({ title, description, children }: IntroductionProps) => (
  <Page.Body px="$5" py="$6" alignItems="center" justifyContent="center" gap="$8">
    {children}
    <YStack alignItems="center" gap="$2" maxWidth="$80">
      <SizableText role="heading" aria-level={1} size="$heading2xl" textAlign="center" textWrap="balance">
        {title}
      </SizableText>
      <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
        {description}
      </SizableText>
    </YStack>
  </Page.Body>
)

/** Beneath each other, buttons are as high as their words need. */
const inColumn = { flex: undefined, flexBasis: undefined, minWidth: undefined }

/** For its footer: one way stands out, the other lies beneath it. */
export const introductionButtons = {
  buttonContainerProps: { flexDirection: 'column-reverse', flexWrap: 'nowrap' },
  cancelButtonProps: { ...inColumn, variant: 'tertiary' },
  confirmButtonProps: inColumn,
} as const
