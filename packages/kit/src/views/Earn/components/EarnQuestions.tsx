import { Accordion, Icon, Stack } from '@components/index'
import type { EarnQuestion } from '@shared/types/earn'
import { EarnText } from '../../Staking/components/EarnText'

/** Questions that open to their answers. */
export const EarnQuestions = ({ questions }: { questions: readonly EarnQuestion[] }) => (
  <Accordion type="multiple">
    {questions.map(({ title, description }) => (
      <Accordion.Item key={title.text} value={title.text}>
        <Accordion.Trigger gap="$3" py="$2">
          {({ open }) => (
            <>
              <EarnText text={title} size="$bodyLgMedium" flex={1} />
              <Stack animation="quick" transform={open ? 'rotate(180deg)' : undefined} flexShrink={0}>
                <Icon name="ChevronDownSmallOutline" color="$iconSubdued" />
              </Stack>
            </>
          )}
        </Accordion.Trigger>
        <Accordion.Content pb="$4">
          <EarnText text={description} size="$bodyMd" color="$textSubdued" />
        </Accordion.Content>
      </Accordion.Item>
    ))}
  </Accordion>
)
