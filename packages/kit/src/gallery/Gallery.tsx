import { TabSubStackNavigator } from '@components/index'
import { galleryScreenList } from './galleryScreenList'

/** The components as the app shows them: `/gallery` lists them, `/gallery/Button` shows one. */
const Gallery = () => <TabSubStackNavigator config={galleryScreenList} />

export default Gallery
