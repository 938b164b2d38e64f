/*
 * Shows one key combination, with a separate key element for each part: the CmdOrCtrl entry of
 * shortcutsKeys, then the letter t.
 */
import { Shortcut } from '../../content/Shortcut'
import { shortcutsKeys } from '../../hooks/shortcutsKeys'
import { Layout } from '../Layout'

export default function ShortcutGallery() {
  return (
    <Layout
      componentName="Shortcut"
      getFilePath={() => 'packages/components/src/gallery/stories/Shortcut.tsx'}
      elements={[
        {
          title: 'State',
          element: (
            <Shortcut>
              <Shortcut.Key>{shortcutsKeys.CmdOrCtrl}</Shortcut.Key>
              <Shortcut.Key>t</Shortcut.Key>
            </Shortcut>
          ),
        },
      ]}
    />
  )
}
