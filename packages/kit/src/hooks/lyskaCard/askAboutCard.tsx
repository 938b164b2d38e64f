import type { ComponentProps } from 'react'
import { SizableText } from '@components/index'
import { askQuestion } from '@kit/utils/askQuestion'
import { useCloseDialogWhenLeft } from '../useCloseDialogWhenLeft'

type CardQuestion = Omit<Parameters<typeof askQuestion>[0], 'icon' | 'description'> & { description: string }

function Description(props: Pick<ComponentProps<typeof SizableText>, 'children'>) {
  useCloseDialogWhenLeft()
  return <SizableText size="$bodyLg" color="$textSubdued" {...props} />
}

/** Amid the work with a card. Or whoever picks up the phone could go on with a phrase that the owner has opened. */
export const askAboutCard = ({ description, ...question }: CardQuestion): Promise<boolean> =>
  askQuestion({
    ...question,
    icon: 'ErrorOutline',
    description: <Description>{description}</Description>,
  })
