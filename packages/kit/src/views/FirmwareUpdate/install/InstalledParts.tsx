/*
 * Lists the parts of an update with their change of version, and marks how far each one is. The
 * steps are flattened into one list, but a part keeps the number of its step, which is compared
 * with the current index.
 */
import { useIntl } from 'react-intl'
import { EStepItemStatus, SizableText, XStack, YStack } from '@components/index'
import { StepMark } from '@kit/components/StepMark/StepMark'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { firmwareTitles } from '../parts/firmwareTitles'
import { FirmwareVersionChange } from '../parts/FirmwareVersionChange'
import type { InstallSteps } from './useInstallStep'

const { Done, Inactive, Loading } = EStepItemStatus

/** What the device gets, in the order in which it does. */
export function InstalledParts({
  result: { updateInfos },
  steps,
  index,
}: {
  result: Pick<FirmwareReleaseResult, 'updateInfos'>
  steps: InstallSteps
  index: number
}) {
  const { formatMessage } = useIntl()
  // At index 1 of three steps, step 0 is done, step 1 is loading and step 2 is inactive. Parts of
  // one step share a status, as they are installed together.
  const getStatus = (step: number) => (step < index ? Done : step === index ? Loading : Inactive)
  // The part is the React key, so it may occur in one step only. A single step needs no marks,
  // since its rows would all show the same.
  return (
    <YStack role="list" px="$4" py="$2" borderRadius="$4" bg="$bgSubdued">
      {steps.flatMap((parts, step) =>
        parts.map((part) => (
          <XStack key={part} role="listitem" alignItems="center" gap="$3" py="$2">
            {steps.length > 1 && <StepMark status={getStatus(step)} />}
            <SizableText flex={1} size="$bodyLgMedium">
              {formatMessage({ id: firmwareTitles[part] })}
            </SizableText>
            <FirmwareVersionChange {...updateInfos[part]} />
          </XStack>
        )),
      )}
    </YStack>
  )
}
