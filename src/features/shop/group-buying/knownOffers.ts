/** Under this name the list leaves its offers for the pages that it opens. */
export const knownOffers = 'group-offers'
