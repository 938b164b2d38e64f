import { Icon, LinearGradient, Stack, type StackProps } from '@components/index'

/** A backup card. */
export const CardArt = (props: StackProps) => (
  <Stack
    aria-hidden
    width={152}
    height={96}
    p="$3"
    justifyContent="space-between"
    borderRadius="$4"
    overflow="hidden"
    bg="$bgPrimary"
    boxShadow="$raised"
    {...props}
  >
    <LinearGradient position="absolute" inset={0} colors={['transparent', '$overlay']} />
    <Icon name="KelvraMarkIllus" size="$6" color="$textOnColor" />
    <Icon name="ContactlessOutline" size="$6" color="$textOnColor" alignSelf="flex-end" />
  </Stack>
)

/** `waiting` for the card, `found` while it has to stay, `done` when it may go. */
export type CardTapStage = 'waiting' | 'found' | 'done'

/** The phone's back, and the card on its way there or away. */
export const CardTapArt = ({ stage }: { stage: CardTapStage }) => (
  <Stack aria-hidden height={180} alignItems="center" overflow="hidden">
    <Stack
      width={132}
      height={220}
      borderRadius="$6"
      borderWidth={2}
      borderColor="$borderStrong"
      bg="$bgSubdued"
    >
      <Stack m="$2.5" width={34} height={34} borderRadius="$3" bg="$neutral4" />
    </Stack>
    <CardArt
      position="absolute"
      top={56}
      animation="medium"
      transform={stage === 'found' ? 'translate(0px, 0px)' : 'translate(64px, 40px) rotate(8deg)'}
    />
    {stage === 'done' && (
      <Stack position="absolute" top={36} borderRadius="$full" bg="$bgApp">
        <Icon name="CheckRadioSolid" size="$12" color="$iconSuccess" />
      </Stack>
    )}
  </Stack>
)
