/*
 * Keeps a parent re-rendering once a second while the child it hands to the portal stays one and
 * the same element, so the portal can be watched under repeated renders.
 */
import { useEffect, useState } from 'react'
import { Button } from '../../button/Button'
import { Portal } from '../../portal/Portal'
import { Layout } from '../Layout'

/** Renders each second, and hands the portal the same button each time. */
function ActiveDemo() {
  const [, setTicks] = useState(0)
  // The lazy initialiser runs on mount, not on later ticks, so the element keeps its identity;
  // written inline in the JSX it would be a new object each second.
  const [button] = useState(() => (
    <Button position="absolute" alignSelf="center" top="50%">
      ++456
    </Button>
  ))
  useEffect(() => {
    const timer = setInterval(() => setTicks((ticks) => ticks + 1), 1000)
    return () => clearInterval(timer)
  }, [])
  return <Portal.Body container={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL}>{button}</Portal.Body>
}

export default function PortalGallery() {
  return (
    <Layout
      componentName="Portal"
      getFilePath={() => 'packages/components/src/gallery/stories/Portal.tsx'}
      elements={[{ title: '', element: ActiveDemo }]}
    />
  )
}
