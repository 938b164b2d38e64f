import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { platform } from '@platform/index'
import type { CameraProblem, CameraSource } from '@platform/ports/camera'
import { ETranslations } from '@shared/locale/ETranslations'
import { Stack } from '../primitives/stacks'
import { Empty } from '../status/Empty'
import { Viewfinder } from './Viewfinder'

const texts = {
  refused: { title: ETranslations.scan_camera_refused, description: ETranslations.scan_camera_refused_desc },
  absent: { title: ETranslations.scan_camera_absent, description: ETranslations.scan_camera_absent_desc },
  taken: { title: ETranslations.scan_camera_taken, description: ETranslations.scan_camera_taken_desc },
} satisfies Record<CameraProblem, object>

export type CameraViewProps = {
  source?: CameraSource
  /** The user doesn't want to share one, or has closed it. */
  onWindowLost?: () => void
  /** In place of the camera. */
  canPickPicture?: boolean
  onCode?: (text: string) => void
  /** The camera is off again. */
  onRelease?: () => void
}

/** The camera is on for as long as this is there. */
export function CameraView({ source, onWindowLost, canPickPicture, onCode, onRelease }: CameraViewProps) {
  const { formatMessage } = useIntl()
  const view = useRef<HTMLVideoElement>(null)
  const [problem, setProblem] = useState<CameraProblem>()
  const isWindow = source === 'window'
  const tell = useEffectEvent((text: string) => onCode?.(text))
  const tellRelease = useEffectEvent(() => onRelease?.())

  const [tries, setTries] = useState(0)
  const isOpening = useRef(false)
  const tryAgain = () => setTries((count) => count + 1)
  const end = useEffectEvent((found?: CameraProblem) => {
    isOpening.current = false
    if (found && isWindow) onWindowLost?.()
    else setProblem(found)
  })

  useEffect(() => {
    if (!view.current) return undefined
    isOpening.current = true
    const stop = platform.camera.scan({
      source,
      view: view.current,
      onOpen: () => end(),
      onCode: tell,
      onProblem: end,
    })
    return () => {
      stop()
      tellRelease()
    }
  }, [tries, source])
  // Whoever comes back has closed the other app, or allowed the camera in the phone's settings. Those who haven't aren't
  // asked anew each time, and the text stays until there is a picture.
  useEffect(() => {
    if (!problem) return undefined
    return platform.appState.subscribe(async (state) => {
      if (state !== 'active' || isOpening.current) return
      if (problem !== 'refused' || (await platform.camera.isAllowed())) tryAgain()
    })
  }, [problem])

  const { title, description } = problem ? texts[problem] : {}
  return (
    <>
      <video
        ref={view}
        muted
        playsInline
        aria-hidden
        style={{
          position: 'absolute',
          inset: 0,
          width: '100%',
          height: '100%',
          objectFit: isWindow ? 'contain' : 'cover',
        }}
      />
      {title && (
        <Stack position="relative" flex={1} justifyContent="center" bg="$bgSubdued">
          <Empty
            icon="CameraOffOutline"
            iconProps={{ size: '$10', mb: '$3' }}
            title={formatMessage({ id: title })}
            titleProps={{ size: '$headingMd' }}
            description={
              problem !== 'absent' || canPickPicture ? formatMessage({ id: description }) : undefined
            }
            descriptionProps={{ size: '$bodyMd' }}
            buttonProps={{
              variant: 'secondary',
              bg: '$bgApp',
              mt: '$4',
              children: formatMessage({ id: ETranslations.global_retry }),
              onPress: () => {
                setProblem(undefined)
                tryAgain()
              },
            }}
          />
        </Stack>
      )}
      {/* Nobody can move a window's code to the middle. */}
      {!isWindow && !problem && <Viewfinder />}
    </>
  )
}
