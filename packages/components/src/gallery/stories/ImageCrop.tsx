/*
 * Opens the crop picker from a button, asking for a 500 by 500 picture. The result isn't shown; a
 * rejected promise becomes undefined, so cancelling raises no unhandled rejection.
 */
import { Button } from '../../button/Button'
import { ImageCrop } from '../../imageCrop/ImageCrop'
import { Layout } from '../Layout'

/** Who chooses none changes nothing. */
const pick = () => ImageCrop.openPicker({ width: 500, height: 500 }).catch(() => undefined)

export default function ImageCropGallery() {
  return (
    <Layout
      componentName="ImageCrop"
      getFilePath={() => 'packages/components/src/gallery/stories/ImageCrop.tsx'}
      elements={[{ title: 'Default', element: <Button onPress={pick}>open image crop picker</Button> }]}
    />
  )
}
