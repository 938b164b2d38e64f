/*
 * Turns a step's status into a spinner, an icon or an empty ring, centred in a box of fixed size
 * so that the names beside it don't shift when the status changes.
 */
import { EStepItemStatus, Icon, Spinner, Stack } from '@components/index'

const { Done, Failed, Loading } = EStepItemStatus

const renderMark = (status: EStepItemStatus) => {
  if (status === Loading) return <Spinner size="small" />
  if (status === Done) return <Icon name="CheckRadioSolid" size="$6" color="$iconSuccess" />
  if (status === Failed) return <Icon name="CrossedSmallSolid" size="$6" color="$iconCritical" />
  // Whatever isn't loading, done or failed ends here, Inactive for one.
  return <Stack width="$5" height="$5" borderRadius="$full" borderWidth={2} borderColor="$border" />
}

/** How far a step has come, in front of its name. */
export const StepMark = ({ status }: { status: EStepItemStatus }) => (
  <Stack width="$6" height="$6" flexShrink={0} alignItems="center" justifyContent="center">
    {renderMark(status)}
  </Stack>
)
