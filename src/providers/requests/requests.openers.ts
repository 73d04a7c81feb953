/*
 * Opens the own requests without choosing a tab; needs an injection context.
 */
import { inject } from '@angular/core';
import { RequestPages } from './request-pages';

export const openOwnRequests = () => inject(RequestPages).openList();
