/*
 * Feeds each code the camera sees to one receiver until the parts make up a whole message, then
 * hands that to `onRead`.
 */
import { useState } from 'react'
import { CameraView, ScanProgress, Stack, type CameraViewProps } from '@components/index'
import { createUrReceiver } from '@shared/ur/createUrReceiver'
import type { Ur } from '@shared/ur/Ur'

type CodeScannerProps = Pick<CameraViewProps, 'source' | 'onWindowLost'> & { onRead: (ur: Ur) => void }

/** Looks for a message in codes. The camera is off once it has one. */
export function CodeScanner({ onRead, ...camera }: CodeScannerProps) {
  const [receiver] = useState(createUrReceiver)
  const [progress, setProgress] = useState(0)
  const receive = (text: string) => {
    const received = receiver.receive(text)
    // A text that gives nothing sets this to 0, which hides the bar.
    setProgress(received?.progress ?? 0)
    if (received?.ur) onRead(received.ur)
  }
  return (
    <Stack flex={1}>
      {progress < 1 && <CameraView {...camera} onCode={receive} />}
      {progress > 0 && <ScanProgress progress={progress} />}
    </Stack>
  )
}
