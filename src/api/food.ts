import { ApiError } from './api-error';
import { foodBarcodeResult, foodSearchResult, popularFoodsResult } from './food-schemas';
import { type CallOptions, request } from './request';

export async function searchFoodProducts(query: string, options?: CallOptions, page = 1) {
  const text = query.trim();
  const isPage = Number.isInteger(page) && page >= 1 && page <= 100;
  if (text.length < 2 || text.length > 80 || !isPage) throw new ApiError('invalidRequest');
  const path = `/food/search?q=${encodeURIComponent(text)}&page=${page}`;
  return request(path, { ...options, schema: foodSearchResult });
}

export async function getFoodProductByBarcode(code: string, options?: CallOptions) {
  const digits = code.replace(/\s/g, '');
  if (!/^\d{4,18}$/.test(digits)) throw new ApiError('invalidRequest');
  return request(`/food/barcode/${digits}`, { ...options, schema: foodBarcodeResult });
}

export function getPopularFoodProducts(options?: CallOptions) {
  return request('/food/popular', { ...options, schema: popularFoodsResult });
}
