/** Of the earn pages' content in wide windows, in points. */
export const EARN_PAGE_MAX_WIDTH = 1280

/** Of what stands beside the content there. */
export const EARN_RIGHT_PANEL_WIDTH = 288
