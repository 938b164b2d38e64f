/*
 * Puts the password keyboard on a gallery page. The demo holds the typed text in its own state, so
 * each change returns to the keyboard as its value.
 */
import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { PasswordKeyboard } from '@kit/components/PasswordKeyboard/PasswordKeyboard'

function Demo() {
  const [value, setValue] = useState('')
  return <PasswordKeyboard value={value} onChange={setValue} />
}

export default function PasswordKeyboardGallery() {
  return (
    <Layout
      componentName="PasswordKeyboard"
      getFilePath={() => 'packages/kit/src/gallery/stories/PasswordKeyboard.tsx'}
      elements={[{ title: 'Uncontrolled', element: Demo }]}
    />
  )
}
