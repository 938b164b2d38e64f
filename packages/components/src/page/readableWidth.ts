/** The widest that lines of text and form fields should get. */
export const readableWidth = 768
