import { Animated } from 'react-native'
import { withStaticProperties } from '../utils/withStaticProperties'
import { ImageFallback, ImageLoading, ImageSkeleton } from './ImageParts'
import { ImageView } from './ImageView'
import { loadImage, preloadImage, preloadImages } from './loadImage'
import { useImage } from './useImage'

/** A remote or packaged picture. */
export const Image = withStaticProperties(ImageView, {
  Fallback: ImageFallback,
  Skeleton: ImageSkeleton,
  Loading: ImageLoading,
  useImage,
  preloadImage,
  preloadImages,
  loadImage,
})

/** Takes moving values in its `style`. */
export const AnimatedImageView = Animated.createAnimatedComponent(ImageView)
