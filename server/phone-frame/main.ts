/*
 * Renders the frame into the element `frame`, if the document has one.
 */
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { Frame } from './frame';

const place = document.getElementById('frame');
if (place) createRoot(place).render(createElement(Frame));
