/*
 * Draws the site into the page's root element, if there is one.
 */
import { createRoot } from 'react-dom/client'
import { Site } from './Site'

const root = document.querySelector('#root')
if (root) createRoot(root).render(<Site />)
