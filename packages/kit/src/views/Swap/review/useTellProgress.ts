import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import { tellIfGoesOn } from '@kit/utils/tellIfGoesOn'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReviewProgress } from './readReviewProgress'

/** Tells the form whether the order is on its way, and whoever closes the review what that doesn't stop. */
export function useTellProgress({
  progress: { isOnItsWay, isBeingSent, hasApproved },
  isConfirmedHere,
  checkIsRunning,
  onSend,
}: {
  progress: ReviewProgress
  /** Neither a device nor an unknown fee brings a page of its own. */
  isConfirmedHere: boolean
  /** Also once the review is closed. */
  checkIsRunning: () => boolean
  onSend: (isOnItsWay: boolean) => void
}): void {
  const { formatMessage } = useIntl()
  const tell = useEffectEvent(onSend)
  useEffect(() => void tell(isOnItsWay), [isOnItsWay])

  const tellLeft = useEffectEvent(() => {
    // What is confirmed on another page ends with the review.
    const isGoingOn = isBeingSent && isConfirmedHere
    if (isGoingOn) void tellIfGoesOn(() => !checkIsRunning())
    else if (hasApproved && !isOnItsWay) {
      Toast.message({ title: formatMessage({ id: ETranslations.send_sent_in_part }) })
    }
  })
  useEffect(() => () => tellLeft(), [])
}
